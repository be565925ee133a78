/*
 * Describes a texture row: the shared name and price groups, the preview's key, and offset and
 * tiling, each split into two numbers because every coordinate has its own key.
 */
#include "data/catalogs/TextureCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<TextureCatalogItem> {
    static constexpr RecordInfo Info{"TextureCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        key("nameSnaphot", r.nameSnaphsot);
        CatalogKeys::Priced(key, r);
        key("offsetx", r.offset.x);
        key("offsety", r.offset.y);
        key("tilingx", r.tiling.x);
        key("tilingy", r.tiling.y);
        key("activeInCatalog", r.activeInCatalog);
    }
};
DEFINE_RECORD(TextureCatalogItem);
