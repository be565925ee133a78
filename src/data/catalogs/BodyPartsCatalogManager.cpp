/*
 * Spreads the body part rows over one catalog per section and searches those catalogs in section
 * order.
 */
#include "data/catalogs/BodyPartsCatalogManager.h"

#include "data/catalogs/BodyPartsCatalogItem.h"

bool BodyPartsCatalogManager::Initialize(std::vector<BodyPartsCatalogItem> items) {
    for (BodyPartsCatalogItem& item : items) {
        const auto section = static_cast<std::size_t>(item.bodySection);
        // The range test comes first, so a row without a valid section is skipped and doesn't
        // count as a failure. Rows are added to those already held, so loading the same ids again
        // returns false.
        if (section < _catalogs.size() && !_catalogs[section].AddItem(std::move(item)))
            return false;
    }
    // AddItem doesn't set this flag, so it is set here, once all rows are in, even for sections
    // that got none.
    for (BodyPartsCatalog& catalog : _catalogs) {
        catalog.ready = true;
    }
    return ready = true;
}

BodyPartsCatalog& BodyPartsCatalogManager::GetBodyPartCatalog(BODY_SECTION section) {
    // A value outside the sections makes at() throw std::out_of_range.
    return _catalogs.at(static_cast<std::size_t>(section));
}

// The same id may occur in two sections; the row of the earlier section wins.
BodyPartsCatalogItem* BodyPartsCatalogManager::GetItem(int id) const {
    for (const BodyPartsCatalog& catalog : _catalogs) {
        if (auto* item = catalog.GetItem(id)) return item;
    }
    return nullptr;
}

BodyPartsCatalogItem* BodyPartsCatalogManager::GetItemByPrefabName(std::string_view name) const {
    for (const BodyPartsCatalog& catalog : _catalogs) {
        if (auto* item = catalog.GetItemByPrefabName(name)) return item;
    }
    return nullptr;
}

std::vector<BodyPartsCatalogItem*> BodyPartsCatalogManager::GetAllBodyParts() const {
    std::vector<BodyPartsCatalogItem*> all;
    for (const BodyPartsCatalog& catalog : _catalogs) {
        all.insert(all.end(), catalog.rows().begin(), catalog.rows().end());
    }
    return all;
}
