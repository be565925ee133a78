#pragma once

#include "data/catalogs/AbstractCatalogItem.h"

// A crafting material or a seasonal collectable: gathered, never bought.
class ComponentCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::COMPONENT;
    ItemType itemType() const override { return Kind; }

    RareType rareType = RareType::NORMAL;
    bool member = false;
    bool isExchangeable = false;
    bool isActiveForCrafting = false;
};
RECORD(ComponentCatalogItem);
