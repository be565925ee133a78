/*
 * Derives the object's scale each frame from the world's time alone, with no state carried over.
 */
#include "Scripts/Qelm_Framework/Qelm_CanvasScalerSine.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"

#include <cmath>

ENGINE_COMPONENT(Qelm_CanvasScalerSine);

void Qelm_CanvasScalerSine::Fields(engine::FieldList& f) {
    f("MinScale", MinScale)("MaxScale", MaxScale)("Speed", Speed);
}

void Qelm_CanvasScalerSine::OnUpdate() {
    // At time 0 part is 0.5, so the default scale is 1.1.
    const double part = (std::sin(world().time() * Speed) + 1) / 2;
    object().SetLocalScale(MinScale + (MaxScale - MinScale) * static_cast<float>(part));
}
