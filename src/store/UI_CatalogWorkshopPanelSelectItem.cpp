/*
 * Lets the player settle which owned objects go into a craft. Opening the panel with a formula
 * gives each component ingredient its own row, and the row preselects objects for it. A tap in a
 * row comes back through OnChanged; the panel then takes the object out of the other rows and
 * rechecks the craft button. Pressing that button gathers the instance ids of the visible rows and
 * hands them to OnCraft's listeners. An object is thus selected in one row at most.
 */
#include "store/UI_CatalogWorkshopPanelSelectItem.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/bags/ObjectBagItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogWorkshopSelectItemCardController);
ENGINE_COMPONENT(UI_CatalogWorkshopSelectItemCardPool);
ENGINE_COMPONENT(UI_CatalogWorkshopSelectItemManager);
ENGINE_COMPONENT(UI_CatalogWorkshopPanelSelectItem);

void UI_CatalogWorkshopSelectItemCardController::Fields(engine::FieldList& f) {
    UI_BagObjectCardController::Fields(f);
    f("_imgSelected", _imgSelected);
}

// --- A row ---

void UI_CatalogWorkshopSelectItemManager::Fields(engine::FieldList& f) {
    Qelm_UI_ScrollList::Fields(f);
    f("_objectBagPool", _objectBagPool)("_txtAmountRequired", _txtAmountRequired);
}

// Fills the row anew for one ingredient. If 2 are needed and A, B and C are owned with A taken, B
// and C are selected and the text reads 2/2. With only A and B owned it reads 1/2, and the panel
// keeps its craft button off.
void UI_CatalogWorkshopSelectItemManager::Initialize(const CraftFormulaUnit& unit,
                                                     const std::vector<BagItem>& taken) {
    _owned.assign(unit.listObjBagRequired.begin(), unit.listObjBagRequired.end());
    // MouseUpElement ignores disabled items, so one left disabled could be preselected here and
    // never be unselected by a tap.
    for (const BagItem& item : _owned) {
        item->enable = true; // the room's bag may have disabled it
    }
    _amount = unit.amount;
    // The row is reused for other formulas, and an old selection would count towards the new
    // amount.
    _selected.clear();
    for (const BagItem& item : _owned) {
        if (GetAmountSelected() == _amount) break;
        if (std::ranges::find(taken, item) == taken.end()) _selected.push_back(item);
    }
    Open();
    ResetPosition();
    ShowObjects();
    Refresh();
}

std::vector<BagItem> UI_CatalogWorkshopSelectItemManager::GetListElements() {
    return _owned;
}

bool UI_CatalogWorkshopSelectItemManager::IsSelected(const BagItem& item) const {
    return std::ranges::find(_selected, item) != _selected.end();
}

// Walks _owned, not _selected, so the order of taps doesn't matter: after taps on C and then A,
// the result is A, C.
std::vector<BagItem> UI_CatalogWorkshopSelectItemManager::GetObjectsSelected() const {
    std::vector<BagItem> items;
    std::ranges::copy_if(_owned, std::back_inserter(items),
                         [this](const BagItem& item) { return IsSelected(item); });
    return items;
}

// A tap on a selected object unselects it. On any other it selects, and a full row first drops the
// selected object whose card comes first: with 2 needed and B and C selected out of A, B and C, a
// tap on A leaves C and A.
void UI_CatalogWorkshopSelectItemManager::MouseUpElement(const BagItem& item, Card&) {
    if (!item->enable) return;
    AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
    if (std::erase(_selected, item) == 0) {
        // Must happen before the new object is added, or that object could be the first in card
        // order and be dropped at once.
        if (GetAmountSelected() == _amount) std::erase(_selected, GetObjectsSelected().front());
        _selected.push_back(item);
    }
    Refresh();
    OnChanged.Invoke(item);
}

// Doesn't raise OnChanged, because the panel calls it while handling that event. No replacement is
// chosen, so the row may fall short and block crafting until the player picks another object.
void UI_CatalogWorkshopSelectItemManager::Unselect(const BagItem& item) {
    if (std::erase(_selected, item) > 0) Refresh();
}

void UI_CatalogWorkshopSelectItemManager::Refresh() {
    for (Card& card : cards()) {
        OnAddCard(card);
    }
    _txtAmountRequired->SetText(std::to_string(GetAmountSelected()) + "/" +
                                std::to_string(_amount));
}

void UI_CatalogWorkshopSelectItemManager::OnAddCard(Card& card) {
    // Set in both cases, since a pooled card may still carry the mark of the object it showed
    // before.
    card.SetSelected(IsSelected(card.itemData()));
}

// --- The panel ---

void UI_CatalogWorkshopPanelSelectItem::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_rowItems", _rowItems)("_btnCraft", _btnCraft)("_btnCloseSelection", _btnCloseSelection);
    f("_txtBtnEnergy", _txtBtnEnergy);
    f("_txtBtnAction", _txtBtnAction)("_loaderButton", _loaderButton);
}

void UI_CatalogWorkshopPanelSelectItem::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    for (std::size_t i = 0; i < _rowItems.size(); ++i) {
        // The index is captured by value, so each handler still knows its own row after the loop
        // has ended.
        _rowItems[i]->OnChanged +=
            {this, [this, i](const BagItem& item) { OnRowChanged(i, item); }};
    }
    _btnCraft->Clicked += {this, &UI_CatalogWorkshopPanelSelectItem::Craft};
    _btnCloseSelection->Clicked += {this, &UI_CatalogWorkshopPanelSelectItem::Close};
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
}

void UI_CatalogWorkshopPanelSelectItem::Open(CraftFormulaCatalogItem& craftFormula) {
    Open();
    // Craft turns the loader on and nothing else here turns it off, so it would still show from
    // the last craft.
    SetLoading(false);
    const int energy =
        GameData::configWithClient().GetEnergyRequiredToCraftItem(*craftFormula.objCat);
    _txtBtnEnergy->SetText(std::to_string(energy));
    // The rows copy the units' object lists, so whatever this call changes must be in place before
    // they are initialized.
    craftFormula.FillWithObjectsRequiredToCraft();
    const auto& units = craftFormula.listCraftFormula;
    std::vector<BagItem> taken;
    for (std::size_t i = 0; i < _rowItems.size(); ++i) {
        UI_CatalogWorkshopSelectItemManager& row = *_rowItems[i];
        // Row i always belongs to unit i. If the second of three units isn't a component, rows 0
        // and 2 show and row 1 is hidden.
        const bool isNeeded = i < units.size() && units[i].IsTagComponent();
        row.object().SetActive(isNeeded);
        if (!isNeeded) continue;
        row.Initialize(units[i], taken);
        // Two ingredients that accept the same objects A and B, one each, thus start with A in the
        // first row and B in the second.
        std::ranges::copy(row.GetObjectsSelected(), std::back_inserter(taken));
    }
    RefreshStateCraftButton();
}

// Unselects the object in all other rows, because it can't be used up twice.
void UI_CatalogWorkshopPanelSelectItem::OnRowChanged(std::size_t row, const BagItem& item) {
    for (std::size_t i = 0; i < _rowItems.size(); ++i) {
        if (i != row) _rowItems[i]->Unselect(item);
    }
    RefreshStateCraftButton();
}

void UI_CatalogWorkshopPanelSelectItem::RefreshStateCraftButton() {
    _btnCraft->SetInteractable(std::ranges::all_of(_rowItems, [](const auto& row) {
        return !row->object().activeSelf() || row->IsAllObjectsRequiredSelected();
    }));
}

// Shows the loader until the answer comes, which closes the panel.
void UI_CatalogWorkshopPanelSelectItem::SetLoading(bool loading) {
    _loaderButton->SetActive(loading);
    _txtBtnAction->SetActive(!loading);
}

void UI_CatalogWorkshopPanelSelectItem::Craft() {
    SetLoading(true);
    std::vector<std::string> idInstances;
    for (const auto& row : _rowItems) {
        // A hidden row may still hold the selection of an earlier formula, which must not be used
        // up.
        if (!row->object().activeSelf()) continue;
        for (const BagItem& item : row->GetObjectsSelected()) {
            idInstances.push_back(item->getIdForHashTable());
        }
    }
    OnCraft.Invoke(idInstances);
}

bool UI_CatalogWorkshopPanelSelectItem::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    Close();
    return true;
}
