/*
 * Narrows the owned paints down to those that the selected object accepts, and hands a tapped
 * paint to the selection. A new object or layer leads to ListIfChanged, which calls
 * GetListElements again. That takes the chosen layers from the selection and looks up each layer's
 * surface type for the paints it takes. Subclasses supply the owned items and the list to search.
 */
#include "rooms/bag/UI_AbstractBagPaintManager.h"

#include "data/GameData.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "rooms/bag/UI_BagPanelLayerManager.h"

#include <algorithm>

void UI_AbstractBagPaintManager::Fields(engine::FieldList& f) {
    UI_AbstractBagManager::Fields(f);
    f("_bagPanelLayerManager", _bagPanelLayerManager);
}

void UI_AbstractBagPaintManager::OnCreated() {
    UI_AbstractBagManager::OnCreated();
    SelectedObjectManager::OnUpdateLayerSelected +=
        {this, &UI_AbstractBagPaintManager::OnUpdateLayerSelected};
}

void UI_AbstractBagPaintManager::OnOpen() {
    UI_AbstractBagManager::OnOpen();
    _bagPanelLayerManager->Open(itemType());
}

void UI_AbstractBagPaintManager::OnClose() {
    UI_AbstractBagManager::OnClose();
    _bagPanelLayerManager->Close();
}

// --- What is shown ---

void UI_AbstractBagPaintManager::UpdateSelectedObject() {
    ListIfChanged();
    if (isOpen()) _bagPanelLayerManager->UpdateSelectedObject();
}

BagItems UI_AbstractBagPaintManager::GetListElements() {
    SelectedObjectManager* selection = Selection();
    const bool isSelected = selection && selection->GetObjectSelected();
    const Layers layers = isSelected ? selection->GetLayersSelected(itemType()) : Layers();
    BagItems shown;
    for (const BagItem& item : Owned()) {
        const int idItem = item->getObjCat()->idItem;
        // Without a selected object this filter is skipped, and all owned paints are listed.
        if (isSelected && !Fits(idItem, layers)) continue;
        // Items that come first go to the very front, so two of them end up reversed: A, then B,
        // gives B, A.
        shown.insert(ComesFirst(idItem, isSelected) ? shown.begin() : shown.end(), item);
    }
    return shown;
}

bool UI_AbstractBagPaintManager::Takes(const SelectedObjectEditableLayerState& layer,
                                       int idItem) const {
    const SurfaceItem* surface =
        GameData::surfaceManager().GetSurfaceItem(layer.materialObjCat.surfaceType);
    // TakenBy is called twice and must return the same vector both times, since the iterators are
    // compared. An unknown surface takes nothing.
    return surface && std::ranges::find(TakenBy(*surface), idItem) != TakenBy(*surface).end();
}

bool UI_AbstractBagPaintManager::Fits(int idItem, const Layers& layers) const {
    // False if no layer is chosen, so the tab is then empty.
    return std::ranges::any_of(layers, [&](const auto& layer) { return Takes(layer, idItem); });
}

// --- Painting ---

void UI_AbstractBagPaintManager::MouseUpElement(const BagItem& item, Card&) {
    if (SelectedObjectManager* selection = Selection())
        selection->OnMouseDownChangeLayer(itemType(), item->getObjCat()->idItem);
}
