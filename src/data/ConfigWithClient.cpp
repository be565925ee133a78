/*
 * Maps the server's tuning message to the fields of ConfigWithClient and answers two lookups in
 * its tables. FromTrama runs the key list, then Finish fills a gap and marks the record as ready;
 * writing uses the same list. Both lookups go through EntryOrLast, so no index can run past a
 * table.
 */
#include "data/ConfigWithClient.h"

#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "data/RecordKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"

#include <algorithm>

// Event ids travel as plain ints. Without this overload and the one below, the general vector
// versions would treat each id as an inner record with its own key list.
static void ReadValue(const services::DataObject& in, std::string_view key,
                      std::vector<SeasonalEventId>& events) {
    events.clear();
    for (int id : in.GetIntArray(key)) {
        events.push_back(static_cast<SeasonalEventId>(id));
    }
}

static void WriteValue(services::DataObject& out, std::string_view key,
                       const std::vector<SeasonalEventId>& events) {
    std::vector<std::int32_t> ids;
    for (SeasonalEventId id : events) {
        ids.push_back(static_cast<std::int32_t>(id));
    }
    out.PutIntArray(key, std::move(ids));
}

template<>
struct Describe<ConfigWithClient> {
    static constexpr RecordInfo Info{"ConfigWithClient"};
    static void Keys(auto& key, auto& r) {
        key("energyRequiredForMinigameTheForest", r.energyRequiredForMinigameTheForest);
        key("energyRequiredForMinigameWatermill", r.energyRequiredForMinigameWatermill);
        key("energyRequiredForMinigameSecretTemple", r.energyRequiredForMinigameSecretTemple);
        key("energyRequiredForMinigameBirdWhisperer", r.energyRequiredForMinigameBirdWhisperer);
        key("energyRequiredForMinigameTreeOfLife", r.energyRequiredForMinigameTreeOfLife);
        key("energyRequiredForMinigameLakeFishing", r.energyRequiredForMinigameLakeFishing);
        key("energyRequiredForCollectionComponentTree", r.energyRequiredForComponentCollectionTree);
        key("energyRequiredForCollectionComponentRiver",
            r.energyRequiredForComponentCollectionRiver);
        key("energyRequiredForCollectionComponentBird", r.energyRequiredForComponentCollectionBird);
        key("videoAdRefillEnergy", r.videoAdRefillEnergy);
        key("energyFull", r.energyFull);
        // If either of these two keys is missing, Required throws and FromTrama returns nothing,
        // so Finish never marks a partial config as ready.
        key.Required("experiencesToLevelUp", r.experiencesToLevelUp);
        key.Required("seasonalEventId", r.activeSeasonalEvents);
        key("energyRequiredForCraft", r.energyToCraft);
    }
    static void Finish(ConfigWithClient& r) {
        // With an empty table, EntryOrLast would make every craft cost 0.
        if (r.energyToCraft.empty()) r.energyToCraft = ConfigWithClient::DefaultEnergyToCraft();
        r.ready = true;
        r.timeNow = Qelm_TimeUtils::Now();
    }
};
DEFINE_RECORD(ConfigWithClient);

std::vector<int> ConfigWithClient::DefaultEnergyToCraft() {
    return {20, 25, 30, 35, 40, 45, 50, 60, 70, 80};
}

// The entry at the index. An index outside the table gives the last entry, an empty table gives 0.
static int EntryOrLast(const std::vector<int>& table, int index) {
    if (table.empty()) return 0;
    const bool inside = index >= 0 && index < static_cast<int>(table.size());
    return inside ? table[index] : table.back();
}

int ConfigWithClient::GetExperienceToLevelUpFromLevel(int level) const {
    return EntryOrLast(experiencesToLevelUp, level);
}

int ConfigWithClient::GetEnergyRequiredToCraftItem(const ObjectCatalogItem& item) const {
    constexpr int Halloween = 41;
    constexpr int Christmas = 42;
    // Checked before the table, so an item with either tag is free at any price.
    if (item.HasTag(Halloween) || item.HasTag(Christmas)) return 0;
    // With the default table, a price of 250 gives index 2 and costs 30; 1500 gives index 15,
    // which is outside, and costs the last entry, 80. Without the clamp, a price of -100 would
    // give index -1 and cost the last entry too.
    return EntryOrLast(energyToCraft, std::max(0, item.price) / 100);
}
