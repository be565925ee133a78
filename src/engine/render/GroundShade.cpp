/*
 * Enabling a component puts a plain pointer to it in the Stage's list of shades, and disabling it
 * takes that pointer out.
 */
#include "engine/render/GroundShade.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Stage.h"

namespace engine {

ENGINE_COMPONENT(GroundShade);

void GroundShade::Fields(FieldList& f) {
    f("radius", radius);
}
void GroundShade::OnEnabled() {
    world().System<Stage>().shades.push_back(this);
}
void GroundShade::OnDisabled() {
    std::erase(world().System<Stage>().shades, this);
}

} // namespace engine
