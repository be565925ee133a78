/*
 * Reads a paint's record and turns its colour text into the colour value.
 */
#include "data/catalogs/ColorCatalogItem.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/catalogs/CatalogKeys.h"

#include <stdexcept>

template<>
struct Describe<ColorCatalogItem> {
    static constexpr RecordInfo Info{"ColorCatalogItem"};
    static void Keys(auto& key, auto& r) {
        CatalogKeys::Named(key, r);
        CatalogKeys::Priced(key, r);
        key("color", r.colorString);
        CatalogKeys::Listed(key, r);
        key("tags", r.tags);
    }
    static void Finish(ColorCatalogItem& r) {
        // Needs colorString, so it can only run once the keys have been read. Text that can't be
        // parsed throws, and the row never keeps a default colour unnoticed.
        const auto color = Qelm_Utils::HexToColor(r.colorString);
        if (!color) throw std::invalid_argument("not a colour");
        r.color = *color;
    }
};
DEFINE_RECORD(ColorCatalogItem);
