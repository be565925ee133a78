/*
 * Supplies the furniture tab's list and a title that follows the selected tag; the base handles
 * selecting and buying.
 */
#pragma once

#include "store/UI_AbstractCatalog.h"

// The furniture shop.
class UI_CatalogObjectManager : public UI_AbstractCatalog {
public:
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_OBJECTS; }
    ItemType itemType() const override { return ItemType::OBJECT; }

protected:
    void NameTag(int rootTagId) override { SetTitle("generic.catalog.store", rootTagId); }
    std::vector<AbstractCatalogItem*> GetListElements() override;
};
