/*
 * Lists the keys under which a prize is read from the server and written back.
 */
#include "data/PrizeBundleData.h"

#include "data/RecordKeys.h"

template<>
struct Describe<PrizeBundleData> {
    static constexpr RecordInfo Info{.name = "PrizeBundleData", .idKey = ""};
    static void Keys(auto& key, auto& r) {
        key("taskRewardType", r.taskRewardType);
        key("packIndex", r.packIndex);
        key("indexGiftAnimation", r.indexGiftAnimation);
        key("structItemData", r.listStructItemData);
        // Filled when a prize is read, but left out of what ToTrama writes.
        key.ReadOnly("objects", r.listBagItems);
        key("userStatistics", r.listUserStatisticInformation);
    }
};
DEFINE_RECORD(PrizeBundleData);
