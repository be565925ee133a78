#pragma once

#include "data/bags/BagItems.h"
#include "data/catalogs/ComponentCatalogItem.h"

// Only components have an amount; any other entry of a bag stands for a single item.
class ComponentBagItem final : public OwnedItem<ComponentCatalogItem> {
public:
    ComponentBagItem(ComponentCatalogItem& row, int amount, std::int64_t timeStamp = 0)
        : OwnedItem(row, std::to_string(row.idItem), amount, timeStamp) {}

    bool IsItemCountable() const override { return true; }
};
