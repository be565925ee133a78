#pragma once

#include "data/RewardType.h"

#include <vector>

class AbstractCatalogItem;
class ItemBag;

// How screens that sell items sort them.
struct CatalogOrder {
    using Items = std::vector<AbstractCatalogItem*>;

    // By the catalog's order, highest first.
    static void SortListElementsCatalog(Items& items);

    // Enabled items first, then owned ones, then by level and by the catalog's order.
    static void SortListElementsByLevel(Items& items);

    // Disables the items above the level that the player has reached for that reward, except those
    // that he owns.
    static void DeactivateItemsThatAreOutOfLevel(const Items& items, RewardType reward,
                                                 const ItemBag& bag);
};
