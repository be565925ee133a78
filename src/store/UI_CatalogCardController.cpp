/*
 * Fills the store's cards. SetUpCard hands the item to the framework's card and then calls the
 * virtual Show, which puts the item's picture, price and state on the card. Show and Fields of a
 * derived card call their base first, so shared parts are handled in one place. Paint cards finish
 * their common part with UpdateStatus, which can also run alone after a purchase, when only
 * ownership has changed.
 */
#include "store/UI_CatalogCardController.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shape.h"
#include "rooms/bag/ShowSticker.h"
#include "rooms/bag/SnaphotObject.h"

ENGINE_COMPONENT(UI_CatalogPrice);
ENGINE_COMPONENT(UI_CatalogLevel);
ENGINE_COMPONENT(UI_CatalogCardPool);
ENGINE_COMPONENT(UI_CatalogObjectCardController);
ENGINE_COMPONENT(UI_CatalogColorCardController);
ENGINE_COMPONENT(UI_CatalogPictureCardController);

void UI_CatalogPrice::Fields(engine::FieldList& f) {
    f("_txtPrice", _txtPrice)("_goldCoin", _goldCoin)("_silverCoin", _silverCoin);
}

// Exactly one coin is active: any currency other than CurrencyGold gets the silver one.
void UI_CatalogPrice::Show(const AbstractCatalogItem& item) {
    _txtPrice->SetText(Qelm_Utils::GetNumberWithGroups(item.GetCurrentPrice()));
    _goldCoin->SetActive(item.currencyType == CurrencyGold);
    _silverCoin->SetActive(item.currencyType != CurrencyGold);
}

void UI_CatalogLevel::Fields(engine::FieldList& f) {
    f("_txtLevel", _txtLevel);
}

// Switches the whole object, not just the label, so whatever hangs under it disappears too once
// the item is enabled. The text is set either way.
void UI_CatalogLevel::Show(const AbstractCatalogItem& item) {
    object().SetActive(!item.enable);
    _txtLevel->SetText(std::to_string(item.level));
}

// --- All cards ---

void UI_CatalogCardController::Fields(engine::FieldList& f) {
    Qelm_UI_Card::Fields(f);
    f("_imgSelected", _imgSelected);
}

// The base call comes first, since Show of a paint card ends in UpdateStatus, which reads
// itemData() instead of taking the item as a parameter.
void UI_CatalogCardController::SetUpCard(AbstractCatalogItem* const& item, CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(item, std::move(callback));
    Show(*item);
}

void UI_CatalogCardController::SetSelected(bool selected) {
    _imgSelected->SetActive(selected);
}

// --- Objects ---

void UI_CatalogObjectCardController::Fields(engine::FieldList& f) {
    UI_CatalogCardController::Fields(f);
    f("_snapshotObject", _snapshotObject)("_priceContainer", _priceContainer);
    f("_canvasGroup", _canvasGroup);
}

// The cast is unchecked, so the pool of these cards may serve only lists of ObjectCatalogItem. A
// disabled item is drawn at half opacity.
void UI_CatalogObjectCardController::Show(AbstractCatalogItem& item) {
    _snapshotObject->SetObjectId(static_cast<ObjectCatalogItem&>(item));
    _priceContainer->Show(item);
    _canvasGroup->SetOpacity(item.enable ? 1 : 0.5f);
}

// Cards are reused, so the old item's snapshot request is dropped before the card serves another
// one.
void UI_CatalogObjectCardController::OnReturnToPool() {
    _snapshotObject->Cancel();
}

// --- Paints ---

void UI_CatalogPaintCardController::Fields(engine::FieldList& f) {
    UI_CatalogCardController::Fields(f);
    f("_priceContainer", _priceContainer)("_okCheckContainer", _okCheckContainer);
    f("_imgLock", _imgLock)("_level", _level);
}

// An item that isn't enabled gets both the lock and its level. UpdateStatus comes last: the price
// is filled in even for an owned paint, and then hidden.
void UI_CatalogPaintCardController::Show(AbstractCatalogItem& item) {
    _priceContainer->Show(item);
    _imgLock->SetActive(!item.enable);
    _level->Show(item);
    UpdateStatus();
}

// Looks in the player's bag on each call, where null means not owned. The check mark and the price
// exclude each other. Lock and level stay as Show left them.
void UI_CatalogPaintCardController::UpdateStatus() {
    const AbstractCatalogItem& item = *itemData();
    const bool owned = ItemBag::GetItemFromBag(item.itemType(), item.idItem) != nullptr;
    _okCheckContainer->SetActive(owned);
    _priceContainer->object().SetActive(!owned);
}

void UI_CatalogColorCardController::Fields(engine::FieldList& f) {
    UI_CatalogPaintCardController::Fields(f);
    f("_imageIn", _imageIn);
}

void UI_CatalogColorCardController::Show(AbstractCatalogItem& item) {
    UI_CatalogPaintCardController::Show(item);
    _imageIn->SetColor(static_cast<ColorCatalogItem&>(item).color);
}

void UI_CatalogPictureCardController::Fields(engine::FieldList& f) {
    UI_CatalogPaintCardController::Fields(f);
    f("_load2dObject", _load2dObject);
}

void UI_CatalogPictureCardController::Show(AbstractCatalogItem& item) {
    UI_CatalogPaintCardController::Show(item);
    // The type of the item picks the way to load: whatever isn't a sticker is cast to a texture
    // without a check, so a third kind of picture would need its own branch here.
    if (const auto* sticker = dynamic_cast<const StickerCatalogItem*>(&item)) {
        ShowSticker(*_load2dObject, *sticker);
    } else {
        _load2dObject->Load(static_cast<const TextureCatalogItem&>(item).nameSnaphsot);
    }
}
