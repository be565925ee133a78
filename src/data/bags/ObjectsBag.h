#pragma once

#include "data/bags/ItemBag.h"
#include "data/bags/ObjectBagItem.h"

#include <span>

using ObjectBagItems = std::vector<std::shared_ptr<ObjectBagItem>>;

// The player's objects that stand in no room.
class ObjectsBag : public TypedBag<ObjectBagItem> {
public:
    ObjectsBag() : TypedBag(ItemType::OBJECT, "ObjectsBag") {}

    // All in the order of the bag.
    ObjectBagItems GetListOfObjects() const;
    ObjectBagItems GetListOfObjectsWithTag(int tag) const;
    ObjectBagItems GetListOfObjectsWithStickers(std::span<const ObjectTypes> types,
                                                bool acceptObjectsToPutOnWalls) const;

    // What the bag's panel shows before all else while a tutorial asks for it; empty for nothing.
    ObjectBagItems listItemsToPutFirst;
    void PutStickersItemsFirstInBag();
};
