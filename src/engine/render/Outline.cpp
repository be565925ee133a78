/*
 * Keeps the Stage's list of outlines in step with their lives: the newest stands last, and
 * disabled ones stay listed until they are destroyed.
 */
#include "engine/render/Outline.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Stage.h"

namespace engine {

ENGINE_COMPONENT(Outline);

void Outline::Fields(FieldList& f) {
    f("color", color)("width", width)("hangs", hangs);
}
void Outline::OnCreated() {
    world().System<Stage>().outlines.push_back(this);
}
void Outline::OnDestroyed() {
    std::erase(world().System<Stage>().outlines, this);
}

} // namespace engine
