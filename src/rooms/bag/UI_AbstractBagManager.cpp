/*
 * Keeps a tab's row of cards in step with the bag. Bag events only mark the row as stale, and
 * OnUpdate rebuilds it later, so several changes in one frame cost one rebuild. ListAgain rebuilds
 * from the current index, while ListIfChanged returns to the start and serves changes of the
 * filter.
 */
#include "rooms/bag/UI_AbstractBagManager.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ItemBag.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "rooms/bag/UI_BagPanelTagManager.h"
#include "rooms/scene/CurrentRoom.h"

void UI_AbstractBagManager::Fields(engine::FieldList& f) {
    Qelm_UI_ScrollList::Fields(f);
    f("_pool", _pool)("_bagBtnPlus", _bagBtnPlus);
    f.Optional("_bagTagManager", _bagTagManager);
}

void UI_AbstractBagManager::OnCreated() {
    Qelm_UI_ScrollList::OnCreated();
    ItemBag::OnAdd(itemType()) += {this, &UI_AbstractBagManager::OnAdded};
    ItemBag::OnRemove(itemType()) += {this, &UI_AbstractBagManager::OnRemoved};
    // The button lives in the row among the cards; OnAddCard keeps it at the end.
    _bagBtnPlus->object().SetParent(_content);
    _bagBtnPlus->Clicked += {this, &UI_AbstractBagManager::OpenStore};
    if (_bagTagManager)
        _bagTagManager->OnTagSelected += {this, &UI_AbstractBagManager::OnTagSelected};
}

SelectedObjectManager* UI_AbstractBagManager::Selection() {
    const CurrentRoom* room = CurrentRoom::Instance();
    return room ? room->selectedObject() : nullptr;
}

// --- Open and closed ---

void UI_AbstractBagManager::Open() {
    if (isOpen()) return;
    // Reset before the row is listed, or the tags of the last visit would still filter it. OpenFor
    // comes last because it needs the number of listed cards.
    _tagsSelected = {UI_BagPanelTagManager::AllTags};
    Qelm_UI_ScrollList::Open();
    OnOpenBag.Invoke(itemType());
    if (_bagTagManager) _bagTagManager->OpenFor(_listObjects.size());
}

void UI_AbstractBagManager::Close() {
    if (!isOpen()) return;
    Qelm_UI_ScrollList::Close();
    OnCloseBag.Invoke(itemType());
}

void UI_AbstractBagManager::CloseFromTab() {
    // Goes past Close, which is the method that raises OnCloseBag.
    if (isOpen()) CloseFade(0);
}

void UI_AbstractBagManager::OnOpen() {
    const auto* store =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::CATALOG);
    // Components are never for sale.
    _bagBtnPlus->object().SetActive(store && itemType() != ItemType::COMPONENT);
    // Needed even if nothing is marked: the row isn't refreshed while the tab is closed, so the
    // bag may have changed since.
    ListAgain();
}

void UI_AbstractBagManager::OnClose() {
    if (_bagTagManager) _bagTagManager->Close();
}

void UI_AbstractBagManager::OnUpdate() {
    ListIfStale();
    Qelm_UI_ScrollList::OnUpdate();
}

// Waits while a card is pressed: a new card in its place would miss the release.
void UI_AbstractBagManager::ListIfStale() {
    // The flag stays set while a card is held, so the refresh is put off and not lost.
    if (_isStale && isOpen() && !_dragBagManager->IsHeld()) ListAgain();
}

void UI_AbstractBagManager::ListAgain() {
    _isStale = false;
    ShowObjects(_index);
    // The row may be shorter now: lets it slide back if it is scrolled too far.
    const auto& content = *_content->GetComponent<engine::RectTransform>();
    _dragBagManager->ForceUpdateFinalPosition(content.anchoredPosition());
}

void UI_AbstractBagManager::ListIfChanged() {
    // Compares the item pointers and their order, so a change inside an item, such as its amount,
    // doesn't count. If the cards are the same, the row keeps its scroll position.
    if (!isOpen() || GetListElements() == _listObjects) return;
    ResetPosition();
    ShowObjects();
}

// --- Tags ---

void UI_AbstractBagManager::OnTagSelected(const std::vector<int>& tags) {
    _tagsSelected = tags;
    ListIfChanged();
}

bool UI_AbstractBagManager::HasSelectedTag(const std::optional<std::vector<int>>& itemTags) const {
    return UI_BagPanelTagManager::Matches(itemTags, _tagsSelected);
}

// --- Cards ---

void UI_AbstractBagManager::OnAddCard(Card&) {
    // A new card may land behind the button, so the button moves to the last index again: with
    // three cards and the button there are four children, and it gets index 3.
    _bagBtnPlus->object().SetSiblingIndex(_content->children().size() - 1);
}

void UI_AbstractBagManager::SetFlagPlusButtonActive(bool active) {
    _bagBtnPlus->SetInteractable(active);
}

void UI_AbstractBagManager::OpenStore() {
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::CATALOG, itemType());
}
