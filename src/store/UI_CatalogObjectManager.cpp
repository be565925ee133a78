#include "store/UI_CatalogObjectManager.h"

#include "data/GameData.h"
#include "store/CatalogOrder.h"
#include "store/UI_CatalogTagManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogObjectManager);

// What comes first while only that tag is shown.
static constexpr struct { int tag, idItem; } Promotions[] = {{7, 1212}, {12, 1053}};

void UI_CatalogObjectManager::Fields(engine::FieldList& f) {
    UI_AbstractCatalog::Fields(f);
    f("_tagManager", _tagManager);
}

void UI_CatalogObjectManager::OnCreated() {
    UI_AbstractCatalog::OnCreated();
    _tagManager->OnTagSelected += {this, &UI_CatalogObjectManager::OnTagSelected};
}

void UI_CatalogObjectManager::Open() {
    if (isOpen()) return;
    _tagManager->ShowPrincipalTags();
    UI_AbstractCatalog::Open();
}

void UI_CatalogObjectManager::OnTagSelected(const std::vector<int>& tags, int rootTagId) {
    _tagsSelected = tags;
    SetTitle("generic.catalog.store", rootTagId);
    if (isOpen()) ShowFromTheTop();
}

std::vector<AbstractCatalogItem*> UI_CatalogObjectManager::GetListElements() {
    CatalogItems items = Offered(GameData::objectCatalog(), [this](const ObjectCatalogItem& row) {
        return row.tags && TagUtils::HasMatchingTags(_tagsSelected, *row.tags);
    });
    CatalogOrder::SortListElementsCatalog(items);
    for (const auto& [tag, idItem] : Promotions) {
        if (_tagsSelected != std::vector{tag}) continue;
        const auto found = std::ranges::find(items, idItem, &AbstractCatalogItem::idItem);
        if (found != items.end()) std::iter_swap(found, items.begin());
    }
    return items;
}

void UI_CatalogObjectManager::MouseUpElement(AbstractCatalogItem* const& item, Card& card) {
    if (item->enable) UI_AbstractCatalog::MouseUpElement(item, card);
}
