/*
 * Describes an emoji row through the shared key groups alone, since the class adds no fields of
 * its own.
 */
#include "data/catalogs/EmojiCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<EmojiCatalogItem> {
    static constexpr RecordInfo Info{"EmojiCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        CatalogKeys::Priced(key, r);
        CatalogKeys::Listed(key, r);
    }
};
DEFINE_RECORD(EmojiCatalogItem);
