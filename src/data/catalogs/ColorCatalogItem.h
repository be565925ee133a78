/*
 * A paint row, which keeps its colour both as the text of the record and as the value parsed from
 * it.
 */
#pragma once

#include "data/catalogs/AbstractCatalogItem.h"
#include "engine/core/Math.h"

#include <optional>

class ColorCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::COLOR;
    ItemType itemType() const override { return Kind; }

    std::string colorString; // RRGGBB
    engine::Color color;
    // Having no list differs from having an empty one, so test it before use.
    std::optional<std::vector<int>> tags;
};
RECORD(ColorCatalogItem);
