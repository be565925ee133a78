/*
 * Describes a sticker row, with the offset stored as two separate numbers.
 */
#include "data/catalogs/StickerCatalogItem.h"

#include "data/catalogs/CatalogKeys.h"

template<>
struct Describe<StickerCatalogItem> {
    static constexpr RecordInfo Info{"StickerCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        // The key has to match the data letter for letter; its spelling differs from that of the
        // member.
        key("nameSnaphot", r.nameSnaphsot);
        CatalogKeys::Priced(key, r);
        key("offsetx", r.offset.x);
        key("offsety", r.offset.y);
        key("scaleHolderx", r.scaleHolderx);
        key("scaleHoldery", r.scaleHoldery);
        key("activeInCatalog", r.activeInCatalog);
    }
};
DEFINE_RECORD(StickerCatalogItem);
