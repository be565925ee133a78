#pragma once

#include "engine/core/Enum.h"

// Why the wardrobe is open. Who has a figure may try on everything, buys it, and may leave as he
// came. New players make theirs of what they own, and have to.
NAMED_ENUM(AvatarCustomizationPanelState, CREATE_SKIN, CHANGE_SKIN, REGISTER);

constexpr bool HasFigure(AvatarCustomizationPanelState state) {
    return state == AvatarCustomizationPanelState::CHANGE_SKIN;
}
