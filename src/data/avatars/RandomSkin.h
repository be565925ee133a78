#pragma once

#include "data/avatars/BodySkinData.h"

// A look by chance. With the wardrobe open everything in the catalogs may be drawn, else only what
// the player owns. A current skin keeps its body and head. A section without a fitting part stays
// empty.
Skin GetRandomSkin(bool wardrobe, const std::optional<Skin>& currentSkin, RandomSkinColor tone);

// New colours for the slots of a part.
std::vector<BodyPartMaterial> GetRandomBodyPartMaterial(BODY_SECTION section,
                                                        std::vector<BodyPartMaterial> slots,
                                                        bool wardrobe, RandomSkinColor tone);
