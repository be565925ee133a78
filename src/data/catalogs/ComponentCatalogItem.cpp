/*
 * Maps the record of a component to its row.
 */
#include "data/catalogs/ComponentCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<ComponentCatalogItem> {
    static constexpr RecordInfo Info{"ComponentCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        // Level is read by itself because the record has no price keys; both prices keep their
        // default of 0.
        key("level", r.level);
        key("rareType", r.rareType);
        key("member", r.member);
        key("isExchangeable", r.isExchangeable);
        CatalogKeys::Listed(key, r);
        key("isActiveForCrafting", r.isActiveForCrafting);
    }
};
DEFINE_RECORD(ComponentCatalogItem);
