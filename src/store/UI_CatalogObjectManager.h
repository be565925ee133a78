#pragma once

#include "store/UI_AbstractCatalog.h"

class UI_CatalogTagManager;

// The furniture shop.
class UI_CatalogObjectManager : public UI_AbstractCatalog {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_OBJECTS; }
    ItemType itemType() const override { return ItemType::OBJECT; }

    void Open() override;
    UI_CatalogTagManager& GetTagManager() const { return *_tagManager; }

protected:
    void OnCreated() override;
    std::vector<AbstractCatalogItem*> GetListElements() override;
    void MouseUpElement(AbstractCatalogItem* const& item, Card& card) override;

private:
    void OnTagSelected(const std::vector<int>& tags, int rootTagId);

    engine::Ref<UI_CatalogTagManager> _tagManager;
    std::vector<int> _tagsSelected;
};
