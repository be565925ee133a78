#pragma once

#include "data/catalogs/AbstractCatalogItem.h"

// An avatar animation of the action bar.
class AnimationCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::ANIMATIONS;
    ItemType itemType() const override { return Kind; }
};
RECORD(AnimationCatalogItem);
