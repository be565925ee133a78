/*
 * Lists the owned crafting materials by descending catalog order, sorting a copy so that the bag
 * keeps its own order.
 */
#include "rooms/bag/UI_BagComponentManager.h"

#include "data/GameData.h"
#include "data/bags/ComponentBagItem.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BagComponentManager);

BagItems UI_BagComponentManager::GetListElements() {
    BagItems shown = GameData::componentBag().items();
    // Orders 1, 3, 2 become 3, 2, 1; items with equal order stay as they are in the bag.
    std::ranges::stable_sort(shown, std::greater(),
                             [](const BagItem& item) { return item->getObjCat()->orderInCatalog; });
    return shown;
}
