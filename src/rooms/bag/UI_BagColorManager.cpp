/*
 * Lists the owned colours in three steps: the base class keeps those that suit the selected
 * object, the tags narrow them down, and the rest is sorted by catalog order.
 */
#include "rooms/bag/UI_BagColorManager.h"

#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BagColorManager);

void UI_BagColorManager::OnOpen() {
    // Both resets come before the base class's OnOpen, which lists the cards from `_index`.
    _index = 0;
    ResetPosition();
    UI_AbstractBagPaintManager::OnOpen();
}

BagItems UI_BagColorManager::GetListElements() {
    BagItems shown = UI_AbstractBagPaintManager::GetListElements();
    std::erase_if(shown, [this](const BagItem& item) {
        return !HasSelectedTag(static_cast<const ColorBagItem&>(*item).objCat->tags);
    });
    std::ranges::stable_sort(shown, {}, [](const BagItem& item) {
        // The id settles ties in the catalog order: (2, 7), (1, 9), (2, 3) becomes (1, 9), (2, 3),
        // (2, 7).
        return std::pair(item->getObjCat()->orderInCatalog, item->getObjCat()->idItem);
    });
    return shown;
}

bool UI_BagColorManager::Fits(int idItem, const Layers& layers) const {
    // True if no layer is chosen, so all colours stay listed, unlike the base class's rule.
    return std::ranges::all_of(layers, [&](const auto& layer) { return Takes(layer, idItem); });
}

const BagItems& UI_BagColorManager::Owned() const {
    return GameData::colorBag().items();
}

const std::vector<int>& UI_BagColorManager::TakenBy(const SurfaceItem& surface) const {
    return surface.colors;
}
