/*
 * Holds what catalog rows of different kinds have in common: finding a row by kind and id, its
 * price and experience, and sorting and adding up lists of rows. The lookup goes to the catalogs
 * in GameData and returns a pointer to the row itself, not a copy. Prices live in two fields, and
 * currencyType decides which of them applies.
 */
#include "data/catalogs/AbstractCatalogItem.h"

#include "data/GameData.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"

#include <algorithm>

// Prices, level, currency and namePrefab keep their old values here, so a newer row doesn't change
// what the item costs.
void AbstractCatalogItem::UpdateData(const AbstractCatalogItem& newer) {
    nameItem = newer.nameItem;
    enable = newer.enable;
    orderInCatalog = newer.orderInCatalog;
    activeInCatalog = newer.activeInCatalog;
}

// Integer division drops the remainder: a gold price of 95 earns 9, a silver price of 95 earns 4,
// and a silver price below 20 earns nothing.
int AbstractCatalogItem::GetItemExperience() const {
    return currencyType != CurrencyGold ? silverPrice / 20 : price / 10;
}

AbstractCatalogItem* AbstractCatalogItem::GetItemFactory(ItemType itemType, int idItem) {
    switch (itemType) {
    case ItemType::OBJECT:
        return GameData::objectCatalog().GetItem(idItem);
    case ItemType::COMPONENT:
        return GameData::componentCatalog().GetItem(idItem);
    case ItemType::COLOR:
        return GameData::colorCatalog().GetItem(idItem);
    case ItemType::TEXTURE:
        return GameData::textureCatalog().GetItem(idItem);
    case ItemType::STICKER:
        return GameData::stickerCatalog().GetItem(idItem);
    case ItemType::BODY_PARTS:
        // Body parts are spread over one catalog per section, so the manager searches them all and
        // returns the first match.
        return GameData::bodyPartsCatalogManager().GetItem(idItem);
    case ItemType::EMOJI:
        return GameData::emojiCatalog().GetItem(idItem);
    case ItemType::ANIMATIONS:
        return GameData::animationCatalog().GetItem(idItem);
    default:
        return nullptr;
    }
}

// Tests for null before it asks for the kind, which lets GetItemPrice and GetItemCurrencyType take
// the result of a failed lookup directly.
static bool HasPrice(const AbstractCatalogItem* item) {
    if (!item) return false;
    switch (item->itemType()) {
    case ItemType::OBJECT:
    case ItemType::COLOR:
    case ItemType::TEXTURE:
    case ItemType::STICKER:
        return true;
    default:
        return false;
    }
}

int AbstractCatalogItem::GetItemPrice(const AbstractCatalogItem* item) {
    return HasPrice(item) ? item->GetCurrentPrice() : 0;
}

int AbstractCatalogItem::GetItemCurrencyType(const AbstractCatalogItem* item) {
    return HasPrice(item) ? item->currencyType : 0;
}

void AbstractCatalogItem::SortByInventory(std::vector<AbstractCatalogItem*>& items) {
    // With std::greater, true sorts before false, which brings the flagged rows to the front. The
    // sort has to be stable, or rows with equal flags could change places.
    std::ranges::stable_sort(items, std::greater(),
                             &AbstractCatalogItem::isInInventoryFlagForSorting);
}

// Rows in other currencies are skipped, not converted. Unlike GetItemPrice, the two sums accept no
// null entries and don't look at the kind of the row.
int AbstractCatalogItem::GetGoldCoinsAmount(const std::vector<AbstractCatalogItem*>& items) {
    int sum = 0;
    for (const AbstractCatalogItem* item : items) {
        if (item->currencyType == CurrencyGold) sum += item->price;
    }
    return sum;
}

int AbstractCatalogItem::GetSilverCoinsAmount(const std::vector<AbstractCatalogItem*>& items) {
    int sum = 0;
    for (const AbstractCatalogItem* item : items) {
        // This asks for silver exactly, whereas GetCurrentPrice uses the silver price for
        // everything that isn't gold. A row with some third currency would count in neither sum.
        if (item->currencyType == CurrencySilver) sum += item->silverPrice;
    }
    return sum;
}
