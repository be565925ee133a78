#pragma once

#include "data/ItemType.h"
#include "data/Record.h"

// An amount of one item: in rewards, costs, offers and formulas.
struct StructItemData {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
    int amount = 0;

    bool operator==(const StructItemData&) const = default;
};
RECORD(StructItemData);
