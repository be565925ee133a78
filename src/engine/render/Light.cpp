/*
 * Keeps enabled lights and skies in lists of the Stage, as plain pointers that disabling takes out
 * again. A list stays in the order of enabling: with lights A, B and C, disabling A leaves B
 * first.
 */
#include "engine/render/Light.h"

#include "engine/core/World.h"
#include "engine/render/RenderFields.h"
#include "engine/render/Stage.h"

namespace engine {

ENGINE_COMPONENT(DirectionalLight);
ENGINE_COMPONENT(Sky);

void DirectionalLight::Fields(FieldList& f) {
    f("color", color)("intensity", intensity);
}
void DirectionalLight::OnEnabled() {
    world().System<Stage>().lights.push_back(this);
}
void DirectionalLight::OnDisabled() {
    std::erase(world().System<Stage>().lights, this);
}

void Sky::Fields(FieldList& f) {
    f("material", material)("fromAbove", fromAbove)("fromBelow", fromBelow);
    f("shadow", shadow)("farShadow", farShadow);
}
void Sky::OnEnabled() {
    world().System<Stage>().skies.push_back(this);
}
void Sky::OnDisabled() {
    std::erase(world().System<Stage>().skies, this);
}

} // namespace engine
