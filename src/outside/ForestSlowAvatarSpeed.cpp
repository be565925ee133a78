/*
 * Sets the speed of the navigation agent found through the parents of a collider that enters or
 * leaves the trigger; colliders without an agent are ignored.
 */
#include "outside/ForestSlowAvatarSpeed.h"

#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"

ENGINE_COMPONENT(ForestSlowAvatarSpeed);

static void SetSpeed(const engine::Collider& who, float speed) {
    if (auto* agent = who.object().GetComponentInParents<engine::NavAgent>()) agent->speed = speed;
}

void ForestSlowAvatarSpeed::OnCreated() {
    auto& trigger = *GetComponent<engine::BoxCollider>();
    trigger.Entered += {this, &ForestSlowAvatarSpeed::Enter};
    trigger.Left += {this, &ForestSlowAvatarSpeed::Leave};
}

void ForestSlowAvatarSpeed::Enter(engine::Collider& who) {
    SetSpeed(who, _minSpeed);
}

void ForestSlowAvatarSpeed::Leave(engine::Collider& who) {
    // Sets the configured value, not the speed that the agent had when it entered.
    SetSpeed(who, _maxSpeed);
}
