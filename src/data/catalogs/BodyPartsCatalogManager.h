#pragma once

#include "data/catalogs/AbstractCatalog.h"

#include <array>

class BodyPartsCatalogItem;

using BodyPartsCatalog = AbstractCatalog<BodyPartsCatalogItem>;

// The body parts, one catalog to a section. Lookups across sections return the first match.
class BodyPartsCatalogManager {
public:
    bool ready = false;

    // Files each row under its section; rows of no section are left out. Returns false at the first
    // id that comes twice in a section, and doesn't set `ready`.
    [[nodiscard]] bool Initialize(std::vector<BodyPartsCatalogItem> items);

    BodyPartsCatalog& GetBodyPartCatalog(BODY_SECTION section);
    BodyPartsCatalogItem* GetItem(int id) const;
    BodyPartsCatalogItem* GetItemByPrefabName(std::string_view name) const;
    std::vector<BodyPartsCatalogItem*> GetAllBodyParts() const;

private:
    std::array<BodyPartsCatalog, BodySectionCount> _catalogs;
};
