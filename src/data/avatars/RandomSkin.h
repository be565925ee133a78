#pragma once

#include "data/avatars/BodySkinData.h"

// A random look. With `wardrobe` it may also use parts and colours that the player can buy. The
// body and head of `currentSkin` are kept. A section without a fitting part stays empty.
Skin GetRandomSkin(bool wardrobe, const std::optional<Skin>& currentSkin, RandomSkinColor tone);

// New colours for the slots of a part.
std::vector<BodyPartMaterial> GetRandomBodyPartMaterial(BODY_SECTION section,
                                                        std::vector<BodyPartMaterial> slots,
                                                        bool wardrobe, RandomSkinColor tone);
