/*
 * Moves an object by its velocity times the frame's time, and leaves its position alone while the
 * velocity is zero.
 */
#include "engine/physics/Mover.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"

namespace engine {

ENGINE_COMPONENT(Mover);

void Mover::Fields(FieldList& f) {
    f("velocity", velocity);
}

void Mover::OnUpdate() {
    if (velocity == Vec3(0)) return;
    object().SetPosition(object().position() + velocity * world().deltaTime());
}

} // namespace engine
