#include "outside/ForestSnowSpawner.h"

#include "engine/core/World.h"

ENGINE_COMPONENT(ForestSnowSpawner);

void ForestSnowSpawner::OnCreated() {
    engine::SceneObject* sky = world().Find("SnowContainer");
    if (!sky) return;
    _particles->SetLocalPosition(engine::Vec3(0));
    _particles->SetParent(sky);
}
