#pragma once

#include "engine/core/Enum.h"

// What a reward gives. Prizes, steps of the progression track and promotional codes use the same
// numbers for it.
NAMED_ENUM(RewardType, NO_PRIZE = -1, GOLD, SILVER, OBJECTS, ITEM_PACK, COLORS, COMPONENTS,
           STICKERS, TEXTURES, BODY_PARTS, NO_PAGE, EMOJI, ANIMATIONS, ROOM, OBJECT_LEVEL,
           COLOR_LEVEL, STICKER_LEVEL, TEXTURE_LEVEL, WALL_COLOR_PARTS, WALL_SOCLES, WALL_STICKERS,
           WALL_STICKER_PARTS, TRADED_OBJECTS);
