#pragma once

#include "data/ItemType.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace services {
class DataArray;
class DataObject;
} // namespace services

class AbstractBagItem;
class AbstractCatalogItem;

using BagItems = std::vector<std::shared_ptr<AbstractBagItem>>;

// Something the player owns: an entry of a bag. Shared by the bag, the rewards that bring it and
// the screens that show it.
class AbstractBagItem {
public:
    virtual ~AbstractBagItem() = default;

    virtual ItemType geItemType() const = 0;
    virtual AbstractCatalogItem* getObjCat() const = 0; // null for friends
    virtual const std::string& getIdForHashTable() const = 0;
    virtual bool IsItemCountable() const { return false; }

    int amount() const { return _amount; }
    void SubAmount(int value);
    void SetAmount(int value); // a negative amount changes nothing

    std::int64_t timeStamp() const { return _timeStamp; } // when it was granted (server's clock)

    bool enable = true; // set by the screens: whether it can be chosen

    // Makes an entry of the kind that the record names; null if it cannot be read.
    static std::shared_ptr<AbstractBagItem> GetBagItemFromTrama(const services::DataObject& object);
    static BagItems GetBagsItemFromTrama(const services::DataArray& array);

    // Reads a downloaded bag, whose entries are all of one kind.
    static BagItems ListFromTrama(ItemType kind, const services::DataArray& array);

protected:
    AbstractBagItem(int amount, std::int64_t timeStamp) : _amount(amount), _timeStamp(timeStamp) {}

private:
    int _amount;
    std::int64_t _timeStamp;
};

// Lets a record have BagItems among its fields.
void ReadValue(const services::DataObject& in, std::string_view key, BagItems& items);
