#pragma once

#include "data/RewardType.h"
#include "data/StructItemData.h"
#include "data/catalogs/AbstractCatalog.h"
#include "data/catalogs/AbstractCatalogItem.h"

#include <cstdint>

// A pack of coins, or an offer for a limited time. An offer's clock runs on the device from the
// moment its row was read.
class BankBundleCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::BANK_BUNDLE;
    ItemType itemType() const override { return Kind; }

    int amount = 0;              // coins
    int bundleType = 0;          // 0 gold pack, 1 silver pack, else an offer
    std::string priceString;     // the price that its card shows
    bool iapIntegration = false; // bought in the phone's store, else with gold
    std::string iapItemId;       // the product's key in the phone's store
    std::vector<StructItemData> listStructItemData;
    int packIndex = 0;
    std::int64_t timeStampEnd = 0;
    std::int64_t timeStampLeft = 0; // milliseconds left when the row was read
    std::int64_t timeNow = 0;       // when the row was read

    std::int64_t GetTimeRemaining() const; // milliseconds, never below 0
    bool IsTimeActive() const { return GetTimeRemaining() > 0; }
    std::string GetTimeRemainingToString() const; // 26h 5m
};
RECORD(BankBundleCatalogItem);

class BankBundleCatalog : public AbstractCatalog<BankBundleCatalogItem> {
public:
    BankBundleCatalogItem* GetItemByIAPItemId(std::string_view iapItemId) const {
        if (iapItemId.empty()) return nullptr;
        return Find([&](const BankBundleCatalogItem& row) { return row.iapItemId == iapItemId; });
    }
};

// A promotional code and its reward. The built-in content lists them; the server checks them.
class SecretCodeCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::SECRET_CODE;
    ItemType itemType() const override { return Kind; }

    std::string location; // where it is entered: "socialMedia", "templeCode"
    std::string code;
    int amountCodes = -1; // how many players may use it; -1: all
    RewardType taskRewardType = RewardType::GOLD;
    std::vector<StructItemData> structItemData;
};
