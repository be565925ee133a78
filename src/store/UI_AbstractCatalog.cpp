/*
 * Shows catalog items as a scrolling list of cards next to a preview of the selected one, and buys
 * that one. Opening the catalog or choosing a tag refills the list from the top and selects its
 * first item; Select() then marks the cards and updates the preview. A click on the preview's buy
 * button sends the request through Buy(), and the loading state lasts until ReceiveTrama() gets
 * the answer.
 */
#include "store/UI_AbstractCatalog.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/catalogs/TagUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/store/Purchases.h"
#include "store/UI_CatalogPreviewObjectManager.h"
#include "store/UI_CatalogTagManager.h"

#include <algorithm>

static constexpr int LiveRows = 9;

void UI_AbstractCatalog::Fields(engine::FieldList& f) {
    Qelm_UI_ScrollList::Fields(f);
    f("_catalogCardPool", _catalogCardPool)("_loadingPanel", _loadingPanel);
    f("_previewObjectManager", _previewObjectManager);
    f("_txtTitleCatalog", _txtTitleCatalog)("_btnClose", _btnClose);
    // Sticker catalogs have no tag manager, which is why its other uses test for null.
    if (itemType() != ItemType::STICKER) f("_tagManager", _tagManager);
}

void UI_AbstractCatalog::OnCreated() {
    Qelm_UI_ScrollList::OnCreated();
    Qelm_Multiuser::Instance().Suscribe(this, OutputCatalogBuyItem::Id);
    if (_tagManager) _tagManager->OnTagSelected += {this, &UI_AbstractCatalog::OnTagSelected};
    _previewObjectManager->OnBuyItemClick += {this, &UI_AbstractCatalog::OnBuyItemClick};
    SetLoading(false);
}

// --- Open and closed ---

void UI_AbstractCatalog::Open() {
    if (isOpen()) return;
    if (_tagManager) _tagManager->ShowPrincipalTags();
    Qelm_UI_ScrollList::Open();
}

void UI_AbstractCatalog::OnOpen() {
    // Limits the number of live cards: a grid of 4 columns gets 36.
    _maxCards = GetAmountHorizontalElementsOnGridLayout() * LiveRows;
    ShowFromTheTop();
}

void UI_AbstractCatalog::Close() {
    if (isOpen()) Qelm_UI_ScrollList::Close();
}

void UI_AbstractCatalog::CloseFromTab() {
    if (isOpen()) CloseFade(0);
}

void UI_AbstractCatalog::SetTitle(std::string_view key, int rootTagId) {
    std::string title = Qelm_Language::GetTextByKey(key);
    // A negative id means that no tag is added; otherwise the title reads like "Clothes / Hats".
    if (rootTagId >= 0) title += " / " + TagUtils::GetTagName(rootTagId);
    _txtTitleCatalog->SetText(title);
}

// --- Tags ---

void UI_AbstractCatalog::OnTagSelected(const std::vector<int>& tags, int rootTagId) {
    _tagsSelected = tags;
    NameTag(rootTagId);
    // While closed, only the choice is kept, since OnOpen() fills the list anyway.
    if (isOpen()) ShowFromTheTop();
}

bool UI_AbstractCatalog::HasSelectedTag(const std::optional<std::vector<int>>& itemTags) const {
    // An item without a tag list never matches.
    return itemTags && TagUtils::HasMatchingTags(_tagsSelected, *itemTags);
}

// --- Choosing ---

void UI_AbstractCatalog::ShowFromTheTop() {
    ResetPosition();
    ShowObjects();
    if (!_listObjects.empty()) Select(_listObjects.front());
}

void UI_AbstractCatalog::Select(AbstractCatalogItem* item) {
    // Must be set before the loop, because OnAddCard() compares each card with it.
    _selected = item;
    for (Card& card : cards()) {
        OnAddCard(card);
    }
    _previewObjectManager->OnSelectObject(&Previewed(*item), itemType());
}

void UI_AbstractCatalog::ControlEnableCard(std::optional<std::vector<int>> idItems,
                                           bool selectFirst) {
    _listEnableCardsIdItems = std::move(idItems);
    if (!isOpen()) return;
    if (selectFirst) {
        ShowFromTheTop();
    } else {
        // Redraws from the current position, so that the player keeps his place in the list.
        ShowObjects(_index);
    }
}

bool UI_AbstractCatalog::IsUsable(int idItem) const {
    // No list means no restriction, whereas an empty list makes every item unusable.
    const auto& usable = _listEnableCardsIdItems;
    return !usable || std::ranges::find(*usable, idItem) != usable->end();
}

void UI_AbstractCatalog::MouseDownElement(AbstractCatalogItem* const& item, Card&) {
    if (Previewed(*item).enable) AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
}

void UI_AbstractCatalog::MouseUpElement(AbstractCatalogItem* const& item, Card&) {
    if (Previewed(*item).enable) Select(item);
}

void UI_AbstractCatalog::OnAddCard(Card& card) {
    card.SetSelected(card.itemData() == _selected);
}

// --- Buying ---

void UI_AbstractCatalog::OnBuyItemClick(ItemType type) {
    // The event carries an item type, and clicks meant for another kind of catalog are ignored.
    if (type == itemType() && _selected) Buy(*_selected);
}

void UI_AbstractCatalog::Buy(AbstractCatalogItem& item) {
    SetLoading(true);
    Qelm_Multiuser::Instance().Send(
        OutputCatalogBuyItem({.itemType = itemType(), .idItem = item.idItem}));
}

void UI_AbstractCatalog::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.TramaID() != OutputCatalogBuyItem::Id) return;
    // Done even if the catalog has been closed meanwhile, or it would still appear to be loading
    // when next opened.
    SetLoading(false);
    if (!isOpen()) return;
    // Refreshes the existing cards in place, so a purchase moves neither the list nor the
    // selection.
    for (Card& card : cards()) {
        card.UpdateStatus();
    }
    _previewObjectManager->UpdatePreviewObject();
}

void UI_AbstractCatalog::SetLoading(bool loading) {
    _loadingPanel->SetActive(loading);
    _previewObjectManager->SetLoading(loading);
}
