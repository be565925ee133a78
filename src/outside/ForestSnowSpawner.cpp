/*
 * Moves the snow particles under the sky object and switches them on, but leaves them untouched
 * outside the Christmas event.
 */
#include "outside/ForestSnowSpawner.h"

#include "data/GameData.h"
#include "data/SeasonalManager.h"
#include "engine/core/World.h"

ENGINE_COMPONENT(ForestSnowSpawner);

void ForestSnowSpawner::OnCreated() {
    if (!GameData::seasonalManager().IsThisSeasonalActive(SeasonalEventId::CHRISTMAS)) return;
    engine::SceneObject* sky = world().Find("SnowContainer");
    if (!sky) return;
    _particles->SetLocalPosition(engine::Vec3(0));
    _particles->SetParent(sky);
    _particles->SetActive(true);
}
