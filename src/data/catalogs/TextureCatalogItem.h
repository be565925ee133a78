#pragma once

#include "data/catalogs/AbstractCatalogItem.h"
#include "engine/core/Math.h"

class TextureCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::TEXTURE;
    ItemType itemType() const override { return Kind; }

    // Two ids mean "no texture".
    static bool IsEmptyTextureID(int id) { return id == 0 || id == 500; }

    std::string nameSnaphsot; // the key of its preview
    engine::Vec2 tiling{0};
    engine::Vec2 offset{0};
};
RECORD(TextureCatalogItem);
