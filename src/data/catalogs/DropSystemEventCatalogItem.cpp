/*
 * Describes the row of a seasonal event and converts its table of trades. The table is a list of
 * lists, so it gets its own ReadValue and WriteValue, which mirror each other. validRooms and
 * dropItems have no key here and so are not part of the data.
 */
#include "data/catalogs/DropSystemEventCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

// The trades are an array of arrays.
static void ReadValue(const services::DataObject& in, std::string_view key,
                      std::vector<std::vector<StructItemData>>& trades) {
    const services::DataArray& array = in.GetArray(key);
    trades.clear();
    for (std::size_t i = 0; i < array.size(); ++i) {
        // Adds one entry for each inner array, even an empty one, because a trade is found by its
        // index.
        trades.push_back(ReadInnerRecords<StructItemData>(array.GetArray(i)));
    }
}

static void WriteValue(services::DataObject& out, std::string_view key,
                       const std::vector<std::vector<StructItemData>>& trades) {
    services::DataArray array;
    for (const auto& items : trades) {
        array.AddArray(ListToTrama(items));
    }
    out.PutArray(key, std::move(array));
}

template<>
struct Describe<DropSystemEventCatalogItem> {
    static constexpr RecordInfo Info{"DropSystemEventCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        key("level", r.level);
        key("dropSystemTypeEvent", r.dropSystemTypeEvent);
        key.Required("npcTradingItems", r.npcTradingItems);
        CatalogKeys::Listed(key, r);
    }
};
DEFINE_RECORD(DropSystemEventCatalogItem);
