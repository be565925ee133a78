/*
 * Names the keys under which the three fields of StructItemData stand in a record.
 */
#include "data/StructItemData.h"

#include "data/RecordKeys.h"

template<>
struct Describe<StructItemData> {
    static constexpr RecordInfo Info{"StructItemData"};
    static void Keys(auto& key, auto& r) {
        key("itemType", r.itemType);
        key("idItem", r.idItem);
        key("amount", r.amount);
    }
};
DEFINE_RECORD(StructItemData);
