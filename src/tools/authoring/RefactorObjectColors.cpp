/*
 * Goes through the object catalog, maps the first colour of each part of an object's look through
 * a fixed table, and writes one JSON file for each object that has a look.
 */
#include "tools/authoring/RefactorObjectColors.h"

#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/ObjectLook.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"

int RefactorObjectColors::NewColor(int oldColor) {
    static constexpr int NewColors[] = {
        38, 6,  173, 63, 181, 6,  33, 80, 107, 120, 93,  121, 89,  4,   185, 56, 179, 21, 29,
        28, 76, 177, 36, 180, 99, 35, 64, 178, 174, 163, 111, 154, 110, 116, 91, 160, 167};
    // The old colour is the index: 0 becomes 38, 36 becomes 167, and 37 stays 37. Don't apply it
    // twice, as 1 becomes 6 and 6 would become 33.
    const bool known = oldColor >= 0 && oldColor < static_cast<int>(std::size(NewColors));
    return known ? NewColors[oldColor] : oldColor;
}

bool RefactorObjectColors::RefactorAllJSONItems(const std::filesystem::path& folder) {
    bool saved = true;
    for (const ObjectCatalogItem& item : LocalCatalog::GetCatalogObjects()) {
        auto looks = LocalCatalog::GetMaterialRoomObject(item.namePrefab);
        // An object without looks is no failure.
        if (!looks) continue;
        for (MaterialStructInstance& look : *looks) {
            look.colorId1 = NewColor(look.colorId1);
        }
        saved &= WriteText(folder / ("JSON_" + item.namePrefab + "_Instance.json"),
                           WriteModelFile(*looks, "parts"));
    }
    return saved;
}
