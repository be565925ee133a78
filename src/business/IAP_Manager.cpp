/*
 * Opens the store when the game server is connected, and reacts to completed purchases. OpenStore
 * gives Qelm_IAP_Manager the product table and an IAP_OstrandManager, whose events come back to
 * CallBackFunction. The keys in the table name the products in those events and in the bank's
 * catalog.
 */
#include "business/IAP_Manager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "business/GameSettings.h"
#include "business/IAP_OstrandManager.h"
#include "business/Trace.h"
#include "data/GameData.h"
#include "data/catalogs/BankBundleCatalogItem.h"

ENGINE_COMPONENT(IAP_Manager);

// The game's key of each product, and the product's id in the stores without the game's prefix.
static IPurchases::Products ProductTable() {
    // IAP_OstrandManager credits only products that are listed here. Keep a row for as long as
    // someone may still hold an uncredited payment for it.
    static constexpr const char* Products[][2] = {
        {"BANK_GOLD_TIER_1", "bank_bundle_gold_tier_1"},
        {"BANK_GOLD_TIER_2", "bank_bundle_gold_tier_2"},
        {"BANK_GOLD_TIER_3", "bank_bundle_gold_tier_3"},
        {"BANK_GOLD_TIER_4", "bank_bundle_gold_tier_4"},
        {"BANK_GOLD_TIER_5", "bank_bundle_gold_tier_5"},
        {"BANK_GOLD_TIER_6", "bank_bundle_gold_tier_6"},
        {"LIMITED_OFFER_HALLOWEEN_1", "limited_offer_halloween_1"},
        {"LIMITED_OFFER_HALLOWEEN_2", "limited_offer_halloween_2"},
        {"LIMITED_OFFER_CHRISTMAS_1", "limited_offer_christmas_1"},
        {"LIMITED_OFFER_CHRISTMAS_2", "limited_offer_christmas_2"},
    };
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    IPurchases::Products table;
    // Both stores share the suffix but not the prefix: with "a." as Apple's prefix,
    // BANK_GOLD_TIER_1 has the id "a.bank_bundle_gold_tier_1" there.
    for (const auto& [key, suffix] : Products) {
        table.push_back({.name = key,
                         .idApple = settings.appleProductPrefix + suffix,
                         .idGoogle = settings.googleProductPrefix + suffix});
    }
    return table;
}

engine::Routine IAP_Manager::OpenStore() {
    auto& purchases = Qelm_IAP_Manager::Instance();
    // Going on with an open store could subscribe CallBackFunction twice, and then each purchase
    // would be reported twice.
    if (purchases.IsInitialized()) co_return;
    // Has no time limit: the store stays closed for as long as there is no connection.
    while (Qelm_Multiuser::Instance().GetConnectionState() != Qelm_ConnectionState::CONNECTED) {
        co_await engine::Seconds(0.1f);
    }
    purchases.Initialize(std::make_unique<IAP_OstrandManager>(), ProductTable());
    // Events raised during Initialize may be missed here, which does no harm because
    // CallBackFunction acts only on PURCHASE_COMPLETE.
    purchases.AddCallBack({this, &IAP_Manager::CallBackFunction});
}

void IAP_Manager::CallBackFunction(const std::string& eventValue, const std::string& idItem, bool,
                                   const std::any&) {
    Trace(LOG_TYPE::IAP,
          "IAP_Manager:CallBackFunction: eventValue" + eventValue + " idItem:" + idItem);
    if (eventValue != "PURCHASE_COMPLETE") return;
    // Saved before the catalog is searched, so that a product without a row there still marks the
    // player as paying.
    Qelm_PersistentDataManager::SaveBoolean(PayingUser, true);
    const BankBundleCatalogItem* row = GameData::bankBundleCatalog().GetItemByIAPItemId(idItem);
    if (!row) return;
    // Remembers bought offers here, not in the screen that sells them: an offer that was paid for
    // in an earlier run may arrive while that screen is closed.
    constexpr int Offer = 2;
    if (row->bundleType == Offer) {
        Qelm_PersistentDataManager::SaveBoolean(PersistentDataKeys::GetHasBoughtBundleKey(idItem),
                                                true);
    }
    const std::string type = engine::EnumName(row->itemType());
    Trace(LOG_TYPE::IAP, "IAP_Manager:CallBackFunction: Purchase Succeed," + row->namePrefab +
                             " itemType:" + type + " price:" + std::to_string(row->price));
    Qelm_AnalyticsManager::Instance().EventPurchaseItem(
        std::to_string(row->idItem), row->namePrefab, type, static_cast<float>(row->price));
}
