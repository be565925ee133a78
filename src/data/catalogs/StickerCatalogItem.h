/*
 * Adds a sticker's preview, offset and holder scales to the common catalog row, and sets the id 0
 * aside to mean no sticker.
 */
#pragma once

#include "data/catalogs/AbstractCatalogItem.h"
#include "engine/core/Math.h"

class StickerCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::STICKER;
    ItemType itemType() const override { return Kind; }

    static bool IsEmptyStickerID(int id) { return id == 0; }

    std::string nameSnaphsot; // the key of its preview
    engine::Vec2 offset{0};
    float scaleHolderx = 0;
    float scaleHoldery = 0;
};
RECORD(StickerCatalogItem);
