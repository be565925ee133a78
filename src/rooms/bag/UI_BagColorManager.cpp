#include "rooms/bag/UI_BagColorManager.h"

#include "data/GameData.h"
#include "rooms/bag/UI_BagPanelTagManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_BagColorManager);

void UI_BagColorManager::Fields(engine::FieldList& f) {
    UI_AbstractBagPaintManager::Fields(f);
    f("_bagTagManager", _bagTagManager);
}

void UI_BagColorManager::OnCreated() {
    UI_AbstractBagPaintManager::OnCreated();
    _bagTagManager->OnTagSelected += {this, &UI_BagColorManager::OnTagSelected};
}

void UI_BagColorManager::Open() {
    if (isOpen()) return;
    _tagsSelected = {UI_BagPanelTagManager::AllTags};
    UI_AbstractBagPaintManager::Open();
    _bagTagManager->OpenFor(_listObjects.size());
}

void UI_BagColorManager::OnClose() {
    UI_AbstractBagPaintManager::OnClose();
    _bagTagManager->Close();
}

void UI_BagColorManager::OnTagSelected(const std::vector<int>& tags) {
    _tagsSelected = tags;
    ListIfChanged();
}

BagItems UI_BagColorManager::GetListElements() {
    BagItems shown = UI_AbstractBagPaintManager::GetListElements();
    std::erase_if(shown, [this](const BagItem& item) {
        const auto& row = static_cast<const ColorBagItem&>(*item).objCat;
        return !UI_BagPanelTagManager::Matches(row->tags, _tagsSelected);
    });
    std::ranges::stable_sort(shown, {}, [](const BagItem& item) {
        return std::pair(item->getObjCat()->orderInCatalog, item->getObjCat()->idItem);
    });
    return shown;
}

bool UI_BagColorManager::Fits(int idItem, const Layers& layers) const {
    return std::ranges::all_of(layers, [&](const auto& layer) { return Takes(layer, idItem); });
}

const BagItems& UI_BagColorManager::Owned() const {
    return GameData::colorBag().items();
}

const std::vector<int>& UI_BagColorManager::TakenBy(const SurfaceItem& surface) const {
    return surface.colors;
}
