#include "outside/TempleCollisionArea.h"

#include "outside/PlayerCollider.h"

ENGINE_COMPONENT(TempleCollisionArea);

void TempleCollisionArea::OnCreated() {
    auto& trigger = *GetComponent<engine::BoxCollider>();
    trigger.Entered += {this, &TempleCollisionArea::Enter};
    trigger.Left += {this, &TempleCollisionArea::Leave};
}

void TempleCollisionArea::Enter(engine::Collider& who) {
    if (IsPlayer(who)) OnUserEnterZone.Invoke(templeAreaId);
}

void TempleCollisionArea::Leave(engine::Collider& who) {
    if (IsPlayer(who)) OnUserLeaveZone.Invoke(templeAreaId);
}
