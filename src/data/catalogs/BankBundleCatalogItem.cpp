/*
 * Reads the record of a coin pack or offer and works out how much of the offer's time is left.
 */
#include "data/catalogs/BankBundleCatalogItem.h"

#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<BankBundleCatalogItem> {
    static constexpr RecordInfo Info{"BankBundleCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        key("amount", r.amount);
        key("bankBundle", r.bundleType);
        key("priceString", r.priceString);
        // The record has no currency key, so currencyType keeps its default of gold and
        // GetCurrentPrice returns this value.
        key("price", r.price);
        key("iapIntegration", r.iapIntegration);
        key("iapItemId", r.iapItemId);
        CatalogKeys::Listed(key, r);
        key("structItemData", r.listStructItemData);
        key("packIndex", r.packIndex);
        key("timeStampEnd", r.timeStampEnd);
        key("timeStampLeft", r.timeStampLeft);
    }
    // Starts the offer's clock: timeStampLeft counts down from this moment.
    static void Finish(BankBundleCatalogItem& r) { r.timeNow = Qelm_TimeUtils::Now(); }
};
DEFINE_RECORD(BankBundleCatalogItem);

// Only the time left and the moment of reading matter here; timeStampEnd takes no part.
std::int64_t BankBundleCatalogItem::GetTimeRemaining() const {
    return Qelm_TimeUtils::GetRemainingTime(timeNow, timeStampLeft);
}

std::string BankBundleCatalogItem::GetTimeRemainingToString() const {
    return Qelm_TimeUtils::GetFormattedTimeHourMin(GetTimeRemaining());
}
