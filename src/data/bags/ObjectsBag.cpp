/*
 * Builds lists of the bag's objects by walking the items in order and testing each one's catalog
 * row. A list shares ownership of its entries with the bag but is a copy, so later changes to the
 * bag don't reach it. That holds for listItemsToPutFirst too, which stays as it is until
 * PutStickersItemsFirstInBag runs again.
 */
#include "data/bags/ObjectsBag.h"

#include <algorithm>

template<class Condition>
static ObjectBagItems Filter(const BagItems& items, Condition condition) {
    ObjectBagItems found;
    for (const auto& item : items) {
        // The cast isn't checked at run time, so the bag must hold nothing but ObjectBagItem
        // entries.
        auto object = std::static_pointer_cast<ObjectBagItem>(item);
        if (condition(*object->objCat)) found.push_back(std::move(object));
    }
    return found;
}

ObjectBagItems ObjectsBag::GetListOfObjects() const {
    return Filter(items(), [](const ObjectCatalogItem&) { return true; });
}

ObjectBagItems ObjectsBag::GetListOfObjectsWithTag(int tag) const {
    return Filter(items(), [&](const ObjectCatalogItem& row) { return row.HasTag(tag); });
}

ObjectBagItems ObjectsBag::GetListOfObjectsWithStickers(std::span<const ObjectTypes> types,
                                                        bool acceptObjectsToPutOnWalls) const {
    return Filter(items(), [&](const ObjectCatalogItem& row) {
        return std::ranges::count(types, row.objectType) > 0 &&
               (acceptObjectsToPutOnWalls || !row.IsWallObject()) && row.AllowStickers();
    });
}

void ObjectsBag::PutStickersItemsFirstInBag() {
    constexpr int Best = 1053; // the object that shows a sticker best
    listItemsToPutFirst =
        GetListOfObjectsWithStickers(ObjectCatalogItem::ObjectTypesOnFloor, false);
    auto& list = listItemsToPutFirst;
    const auto best =
        std::ranges::find_if(list, [](const auto& item) { return item->objCat->idItem == Best; });
    // Rotating one element moves it to the front and keeps the order of the rest: A B X C becomes
    // X A B C, where a swap would give X B A C.
    if (best != list.end()) std::rotate(list.begin(), best, best + 1);
}
