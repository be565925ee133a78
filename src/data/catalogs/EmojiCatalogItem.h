#pragma once

#include "data/catalogs/AbstractCatalogItem.h"

// An emoji of the action bar.
class EmojiCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::EMOJI;
    ItemType itemType() const override { return Kind; }
};
RECORD(EmojiCatalogItem);
