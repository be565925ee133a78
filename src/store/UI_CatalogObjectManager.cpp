/*
 * Builds the furniture list: active rows with a selected tag, sorted, with a promoted item moved
 * to the front.
 */
#include "store/UI_CatalogObjectManager.h"

#include "data/GameData.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "store/CatalogOrder.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogObjectManager);

// Each `idItem` is listed first while only its `tag` is selected.
static constexpr struct { int tag, idItem; } Promotions[] = {{7, 1212}, {12, 1053}};

std::vector<AbstractCatalogItem*> UI_CatalogObjectManager::GetListElements() {
    CatalogItems items = Offered(GameData::objectCatalog(), [this](const ObjectCatalogItem& row) {
        return HasSelectedTag(row.tags);
    });
    CatalogOrder::SortListElementsCatalog(items);
    for (const auto& [tag, idItem] : Promotions) {
        // Tags {7} promote 1212, but {7, 12} promote nothing. The swap turns A, B, 1212 into 1212,
        // B, A, so it must follow the sorting.
        if (_tagsSelected != std::vector{tag}) continue;
        const auto found = std::ranges::find(items, idItem, &AbstractCatalogItem::idItem);
        if (found != items.end()) std::iter_swap(found, items.begin());
    }
    return items;
}
