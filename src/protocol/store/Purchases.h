#pragma once

#include "data/ItemType.h"
#include "data/PrizeBundleData.h"
#include "protocol/Message.h"

#include <string>
#include <vector>

// Buys one item. The bag and the wallet are up to date when the reply comes, an
// IncomingGeneralTrama.
struct ItemToBuy {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
};
using OutputCatalogBuyItem = Request<"BuyItemFromCatalog", ItemToBuy>;

// Makes an item of others. Bag and wallet are up to date when the reply comes. Without a connection
// it is an IncomingGeneralTrama: look at the state first.
struct CraftedItem {
    ItemType itemType = ItemType::OBJECT;
    int idItem = 0;
    std::vector<std::string> listIdInstances; // of what it is made
};
struct MadeItem : CraftedItem {
    void Apply() const; // the server says what has been made: that its ingredients are gone follows
};
using OutputCraftItem = Request<"CraftItem", CraftedItem>;
using IncomingCraftItem = Reply<"CraftItem", MadeItem>;

// Buys coins with coins.
struct BundleToBuy {
    int idBankBundle = 0;
};
struct BoughtBundle : PrizeBundleData {
    int bankBundleId = 0;
};
using OutputBuyBankBundle = Request<"BuyBankBundle", BundleToBuy>;
using IncomingBuyBankBundle = Reply<"BuyBankBundle", BoughtBundle>;

// Brings what has been paid for with money; asked again for the same purchase, the server gives
// nothing twice. Without a purchase it only says whether it would.
struct PaidPurchase {
    std::string purchaseId; // the phone store's
    std::string iapItemId;  // the product's key
};
struct CreditedPurchase : PaidPurchase, PrizeBundleData {
    int bundleType = 0; // of the BankBundleCatalogItem

    static constexpr bool TellsFirst = true; // what is new to the player decides what he is shown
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
