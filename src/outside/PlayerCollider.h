#pragma once

#include "avatars/AbstractAvatarController.h"
#include "engine/physics/Collider.h"

// Whether what a trigger has noticed is the player's own avatar.
inline bool IsPlayer(const engine::Collider& who) {
    const auto* avatar = who.object().GetComponentInParents<AbstractAvatarController>();
    return avatar && avatar->isMyAvatar();
}
