#pragma once

#include "data/RewardType.h"

#include <vector>

class AbstractCatalogItem;
class ItemBag;

// How screens that sell put their items in order.
struct CatalogOrder {
    using Items = std::vector<AbstractCatalogItem*>;

    // By the catalog's order, highest first.
    static void SortListElementsCatalog(Items& items);

    // What can be had first, of that what is owned, then by level and by the catalog's order.
    static void SortListElementsByLevel(Items& items);

    // Switches off what is above the level that the player has reached for that reward, unless he
    // owns it.
    static void DeactivateItemsThatAreOutOfLevel(const Items& items, RewardType reward,
                                                 const ItemBag& bag);
};
