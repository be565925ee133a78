/*
 * Combines a trigger with a distance check to report when the player enters or leaves a circle.
 * The trigger only remembers the player's collider; each update measures its distance and raises
 * an event if the result has changed.
 */
#include "outside/TempleCollisionArea.h"

#include "outside/PlayerCollider.h"

#include <glm/geometric.hpp>

#include <utility>

ENGINE_COMPONENT(TempleCollisionArea);

void TempleCollisionArea::OnCreated() {
    auto& trigger = *GetComponent<engine::BoxCollider>();
    trigger.Entered += {this, &TempleCollisionArea::Enter};
    trigger.Left += {this, &TempleCollisionArea::Leave};
}

void TempleCollisionArea::Enter(engine::Collider& who) {
    if (IsPlayer(who)) _player = &who;
}

void TempleCollisionArea::Leave(engine::Collider& who) {
    if (_player == &who) _player = nullptr;
}

void TempleCollisionArea::OnUpdate() {
    const bool isInCircle =
        _player && glm::distance(_player->object().position(), object().position()) < radius;
    // Stores the new state before the event goes out. Leaving the trigger clears _player, which
    // also counts as leaving the circle.
    if (std::exchange(_isInCircle, isInCircle) == isInCircle) return;
    (isInCircle ? OnUserEnterZone : OnUserLeaveZone).Invoke(templeAreaId);
}
