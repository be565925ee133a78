#pragma once

#include "data/ItemType.h"
#include "data/Record.h"

#include <string>
#include <vector>

// A row of a catalog, with the fields that all kinds have in common. The catalog owns its rows;
// bags, formulas, rewards and screens point at them.
class AbstractCatalogItem {
public:
    virtual ItemType itemType() const = 0;

    // Copies the name, the order, `enable` and `activeInCatalog` from a newer row with this id.
    virtual void UpdateData(const AbstractCatalogItem& newer);

    int GetCurrentPrice() const { return currencyType != CurrencyGold ? silverPrice : price; }
    int GetItemExperience() const; // what buying it earns

    int idItem = 0;
    std::string nameItem;   // shown to players, never translated
    std::string namePrefab; // the key of its model, sprite or material
    int orderInCatalog = 0;
    bool activeInCatalog = false; // the store offers it
    int currencyType = CurrencyGold;
    int price = 0; // gold
    int silverPrice = 0;
    int level = 0; // the store sells it once the track has unlocked this level for its kind

    // Set by the screens that list the row.
    bool enable = true;
    bool isInInventoryFlagForSorting = false;

    // Finds the row of an object, component, paint, body part, emoji or animation. Null for any
    // other kind.
    static AbstractCatalogItem* GetItemFactory(ItemType itemType, int idItem);

    // 0 for kinds that have no price of their own, and for null.
    static int GetItemPrice(const AbstractCatalogItem* item);
    static int GetItemCurrencyType(const AbstractCatalogItem* item);

    // Moves rows with `isInInventoryFlagForSorting` to the front, and otherwise keeps the order.
    static void SortByInventory(std::vector<AbstractCatalogItem*>& items);

    static int GetGoldCoinsAmount(const std::vector<AbstractCatalogItem*>& items);
    static int GetSilverCoinsAmount(const std::vector<AbstractCatalogItem*>& items);

protected:
    AbstractCatalogItem() = default;
    AbstractCatalogItem(const AbstractCatalogItem&) = default;
    AbstractCatalogItem(AbstractCatalogItem&&) = default;
    AbstractCatalogItem& operator=(const AbstractCatalogItem&) = default;
    AbstractCatalogItem& operator=(AbstractCatalogItem&&) = default;
    ~AbstractCatalogItem() = default;
};
