/*
 * Fills a wardrobe list with cards and handles taps on them. Subclasses say what is worn and how
 * to wear it; this base decides what is listed, what can be had, and when cards are marked again.
 * Ownership is looked up in the bag each time, so a purchase shows as soon as the bag reports it.
 */
#include "wardrobe/UI_AbstractCustomizationScroll.h"

#include "data/bags/ItemBag.h"

void UI_AbstractCustomizationScroll::Fields(engine::FieldList& f) {
    Qelm_UI_ScrollList::Fields(f);
    f("_catalogCardPool", _catalogCardPool);
}

void UI_AbstractCustomizationScroll::OnCreated() {
    Qelm_UI_ScrollList::OnCreated();
    ItemBag::OnAdd(itemType()) += {this, &UI_AbstractCustomizationScroll::OnAddToBag};
}

void UI_AbstractCustomizationScroll::OnOpen() {
    ResetPosition();
    ShowObjects();
}

// Removes the cards, since they refer to catalogs that a new sign-in replaces.
void UI_AbstractCustomizationScroll::OnClose() {
    CleanViewportOfSnaphots();
}

void UI_AbstractCustomizationScroll::SetWardrobeState(bool enable) {
    _wardrobeEnable = enable;
    // An open list is built again from the top; a closed one only keeps the flag for its next
    // opening.
    if (isOpen()) OnOpen();
}

// --- What is offered ---

bool UI_AbstractCustomizationScroll::IsOwned(const AbstractCatalogItem& item) {
    return ItemBag::GetItemFromBag(item.itemType(), item.idItem) != nullptr;
}

bool UI_AbstractCustomizationScroll::IsListed(AbstractCatalogItem& item) const {
    // The flag is written into the catalog item itself, so it is only as fresh as the last call
    // for that item.
    item.isInInventoryFlagForSorting = IsOwned(item);
    return item.isInInventoryFlagForSorting || (_wardrobeEnable && item.activeInCatalog);
}

WearOffer UI_AbstractCustomizationScroll::OfferOf(const AbstractCatalogItem& item) const {
    if (IsOwned(item)) return WearOffer::Owned;
    // Without a figure nothing is for sale: an item that isn't owned is then Locked, even if it is
    // enabled.
    const bool canBuy = HasFigure(avatarCustomizationPanelState) && item.enable;
    return canBuy ? WearOffer::ForSale : WearOffer::Locked;
}

// --- Cards ---

void UI_AbstractCustomizationScroll::OnAddCard(Card& card) {
    card.ShowOffer(OfferOf(*card.itemData()));
    card.SetSelected(IsWorn(*card.itemData()));
    ShowPicture(card);
}

void UI_AbstractCustomizationScroll::RefreshCardsSelectionState() {
    for (Card& card : cards()) {
        card.SetSelected(IsWorn(*card.itemData()));
    }
}

void UI_AbstractCustomizationScroll::OnAddToBag(const std::shared_ptr<AbstractBagItem>&) {
    if (!isOpen()) return;
    for (Card& card : cards()) {
        // A new item in the bag changes what is offered, not what is worn, so the selection stays
        // as it is.
        card.ShowOffer(OfferOf(*card.itemData()));
    }
}

void UI_AbstractCustomizationScroll::MouseUpElement(AbstractCatalogItem* const& item, Card&) {
    // ForSale items pass, so they can be tried on before they are paid for.
    if (!_avatar || OfferOf(*item) == WearOffer::Locked) return;
    Wear(*item);
    // All cards are marked again, since the item worn before must lose its mark too.
    RefreshCardsSelectionState();
    OnChangeSkinPart.Invoke();
}
