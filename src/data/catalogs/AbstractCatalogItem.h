#pragma once

#include "data/ItemType.h"
#include "data/Record.h"

#include <string>
#include <vector>

// A row of a catalog: what all kinds have in common. The catalog owns its rows; bags, formulas,
// rewards and screens point at them.
class AbstractCatalogItem {
public:
    virtual ItemType itemType() const = 0;

    // Takes over what a newer row with the same id says of name, order and activity.
    virtual void UpdateData(const AbstractCatalogItem& newer);

    int GetCurrentPrice() const { return currencyType != CurrencyGold ? silverPrice : price; }
    int GetItemExperience() const; // what a purchase is worth

    int idItem = 0;
    std::string nameItem;   // shown as it is
    std::string namePrefab; // the key of its model, sprite or material
    int orderInCatalog = 0;
    bool activeInCatalog = false; // the store offers it
    int currencyType = CurrencyGold;
    int price = 0; // gold
    int silverPrice = 0;
    int level = 0; // offered once the progression track has unlocked this level for the kind

    // Notes of the store's screens.
    bool enable = true;
    bool isInInventoryFlagForSorting = false;

    // The row of any kind that has a catalog; null when there is none.
    static AbstractCatalogItem* GetItemFactory(ItemType itemType, int idItem);

    // 0 for kinds that have no price of their own, and for null.
    static int GetItemPrice(const AbstractCatalogItem* item);
    static int GetItemCurrencyType(const AbstractCatalogItem* item);

    // Owned items first, else in their order.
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
