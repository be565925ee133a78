/*
 * Maps the record of an animation to its row, using nothing but the keys shared for names, prices
 * and listing.
 */
#include "data/catalogs/AnimationCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<AnimationCatalogItem> {
    static constexpr RecordInfo Info{"AnimationCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        CatalogKeys::Priced(key, r);
        CatalogKeys::Listed(key, r);
    }
};
DEFINE_RECORD(AnimationCatalogItem);
