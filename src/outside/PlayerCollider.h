#pragma once

#include "avatars/AbstractAvatarController.h"
#include "engine/physics/Collider.h"

// Whether a collider belongs to the player's own avatar.
inline bool IsPlayer(const engine::Collider& who) {
    const auto* avatar = who.object().GetComponentInParents<AbstractAvatarController>();
    return avatar && avatar->isMyAvatar();
}
