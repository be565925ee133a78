#pragma once

#include "data/bags/ItemBag.h"
#include "data/bags/ObjectBagItem.h"

#include <span>

using ObjectBagItems = std::vector<std::shared_ptr<ObjectBagItem>>;

// The player's objects that stand in no room.
class ObjectsBag : public TypedBag<ObjectBagItem> {
public:
    ObjectsBag() : TypedBag(ItemType::OBJECT, "ObjectsBag") {}

    // These return the objects in the bag's order.
    ObjectBagItems GetListOfObjects() const;
    ObjectBagItems GetListOfObjectsWithTag(int tag) const;
    ObjectBagItems GetListOfObjectsWithStickers(std::span<const ObjectTypes> types,
                                                bool acceptObjectsToPutOnWalls) const;

    // Shown first in the bag's panel while a tutorial asks for them.
    ObjectBagItems listItemsToPutFirst;
    void PutStickersItemsFirstInBag();
};
