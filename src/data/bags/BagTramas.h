#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/bags/AbstractBagItem.h"

#include <string_view>
#include <utility>

// Messages that change the bags: the server's pushes, and the game's own when it gives a reward.
// Each bag takes the items of its kind.
class IncomingBagItems : public Qelm_AbstractIncomingTrama {
public:
    std::string_view TramaID() const override { return _tramaId; }

    const BagItems bagItems;

protected:
    IncomingBagItems(std::string_view tramaId, BagItems items)
        : bagItems(std::move(items)), _tramaId(tramaId) {}

private:
    std::string_view _tramaId;
};

struct IncomingAddItemToBag : IncomingBagItems {
    explicit IncomingAddItemToBag(std::shared_ptr<AbstractBagItem> item)
        : IncomingBagItems("AddItemToBag", {std::move(item)}) {}
};
struct IncomingAddItemsToBag : IncomingBagItems {
    explicit IncomingAddItemsToBag(BagItems items)
        : IncomingBagItems("AddItemsToBag", std::move(items)) {}
};
struct IncomingRemoveItemFromBag : IncomingBagItems {
    explicit IncomingRemoveItemFromBag(std::shared_ptr<AbstractBagItem> item)
        : IncomingBagItems("RemoveItemFromBag", {std::move(item)}) {}
};
struct IncomingRemoveItemsFromBag : IncomingBagItems {
    explicit IncomingRemoveItemsFromBag(BagItems items)
        : IncomingBagItems("RemoveItemsFromBag", std::move(items)) {}
};
