#include "outside/TempleCollisionArea.h"

#include "avatars/AbstractAvatarController.h"
#include "engine/physics/Collider.h"

ENGINE_COMPONENT(TempleCollisionArea);

static bool IsPlayer(const engine::Collider& who) {
    const auto* avatar = who.object().GetComponentInParents<AbstractAvatarController>();
    return avatar && avatar->isMyAvatar();
}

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
