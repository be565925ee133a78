/*
 * Sorts items by comparing tuples field by field, and disables those beyond the player's level.
 * Disabling must come before SortListElementsByLevel(), which reads the enable flag.
 */
#include "store/CatalogOrder.h"

#include "data/GameData.h"
#include "data/bags/ZarvelTrackBag.h"

#include <algorithm>
#include <tuple>

void CatalogOrder::SortListElementsCatalog(Items& items) {
    std::ranges::sort(items, {}, [](const AbstractCatalogItem* item) {
        // Negation puts order 5 before order 3, and the id settles ties.
        return std::tuple(-item->orderInCatalog, item->idItem);
    });
}

void CatalogOrder::SortListElementsByLevel(Items& items) {
    std::ranges::sort(items, {}, [](const AbstractCatalogItem* item) {
        // False sorts before true, hence the negated flags.
        return std::tuple(!item->enable, !item->isInInventoryFlagForSorting, item->level,
                          item->orderInCatalog, item->idItem);
    });
}

void CatalogOrder::DeactivateItemsThatAreOutOfLevel(const Items& items, RewardType reward,
                                                    const ItemBag& bag) {
    const int reached = GameData::zarvelTrackBag().GetCurrentLevel(reward);
    for (AbstractCatalogItem* item : items) {
        // At level 4, an item of level 4 stays enabled.
        if (item->level > reached && !bag.GetItemById(item->idItem)) item->enable = false;
    }
}
