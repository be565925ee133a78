#pragma once

#include "data/ItemType.h"
#include "data/PrizeBundleData.h"
#include "protocol/Message.h"

#include <string>
#include <vector>

// Buys one item. The reply is an IncomingGeneralTrama; bag and wallet are up to date when it comes.
struct ItemToBuy {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
};
using OutputCatalogBuyItem = Request<"BuyItemFromCatalog", ItemToBuy>;

// Crafts an item. Bag and wallet are up to date when the reply comes. If the server didn't answer,
// the reply is an IncomingGeneralTrama: look at the state first.
struct CraftedItem {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
    std::vector<std::string> listIdInstances; // the objects that it is made of
};
struct MadeItem : CraftedItem {
    void Apply() const; // removes the ingredients: the server only says what was made
};
using OutputCraftItem = Request<"CraftItem", CraftedItem>;
using IncomingCraftItem = Reply<"CraftItem", MadeItem>;

// Buys silver with gold.
struct BundleToBuy {
    int idBankBundle = 0;
};
struct BoughtBundle : PrizeBundleData {
    int bankBundleId = 0;
};
using OutputBuyBankBundle = Request<"BuyBankBundle", BundleToBuy>;
using IncomingBuyBankBundle = Reply<"BuyBankBundle", BoughtBundle>;

// Delivers what was paid for with money, once for each purchase. With an empty `purchaseId` the
// server only says whether it would deliver.
struct PaidPurchase {
    std::string purchaseId; // the phone store's id for the purchase
    std::string iapItemId;  // the product's key
};
struct CreditedPurchase : PaidPurchase, PrizeBundleData {
    int bundleType = 0; // see BankBundleCatalogItem

    static constexpr bool TellsFirst = true; // subscribers can still see which items are new
};
using OutputCreditPurchase = Request<"creditPurchase", PaidPurchase>;
using IncomingCreditPurchase = Reply<"creditPurchase", CreditedPurchase>;

// A rewarded advert has been watched.
struct WatchedAdvert {
    std::string advertisingPlacementId;
};
struct AdvertReward : PrizeBundleData {
    std::string placementId;
};
using OutputAdvertisingComplete = Request<"AdvertisingComplete", WatchedAdvert>;
using IncomingAdvertisingComplete = Reply<"AdvertisingComplete", AdvertReward>;
