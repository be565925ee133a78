#pragma once

#include "engine/core/Enum.h"

// Why the wardrobe is open. Players with a figure may try on everything, buy it, or leave without a
// change. New players must make a figure first, from what they own.
NAMED_ENUM(AvatarCustomizationPanelState, CREATE_SKIN, CHANGE_SKIN, REGISTER);

constexpr bool HasFigure(AvatarCustomizationPanelState state) {
    return state == AvatarCustomizationPanelState::CHANGE_SKIN;
}
