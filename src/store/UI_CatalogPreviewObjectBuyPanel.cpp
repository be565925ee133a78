/*
 * Fills the panel from one catalog item and the player's coins, and settles in one pass which of
 * the two buttons is seen and whether the buy button can be pressed. Nothing of the item is kept
 * but its currency, which the bank button needs later, so OnSelectObject has to be called again
 * after coins or bags have changed. SetLoading is independent of the item and swaps the button's
 * text for the loader.
 */
#include "store/UI_CatalogPreviewObjectBuyPanel.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "store/UI_CatalogCardController.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogPreviewObjectBuyPanel);

void UI_CatalogPreviewObjectBuyPanel::Fields(engine::FieldList& f) {
    f("_buttonBuy", _buttonBuy)("_buttonGetCredits", _buttonGetCredits);
    f("_txtItemName", _txtItemName)("_txtAction", _txtAction)("_loader", _loader);
    f("_okCheckImage", _okCheckImage)("_priceHolder", _priceHolder);
}

void UI_CatalogPreviewObjectBuyPanel::OnCreated() {
    // Reads _currencyType at the click, not here, so the bank opens for the item shown last.
    const auto openBank = [this] {
        UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::BANK_PANEL, _currencyType);
    };
    _buttonGetCredits->Clicked += {this, openBank};
}

// Players can own several of the same piece of furniture, but only one of anything else.
static bool IsOwnedForGood(const AbstractCatalogItem& item) {
    return item.itemType() != ItemType::OBJECT &&
           ItemBag::GetItemFromBag(item.itemType(), item.idItem);
}

// Some catalogs call their colours Red_3.
static std::string ReadableName(std::string name) {
    std::ranges::replace(name, '_', ' ');
    return name;
}

void UI_CatalogPreviewObjectBuyPanel::OnSelectObject(const AbstractCatalogItem& item) {
    const int coins = GameData::userInformation().GetCoinsByCurrency(item.currencyType);
    const bool isTooDear = coins < item.GetCurrentPrice();
    const bool isOwned = IsOwnedForGood(item);
    const bool isClosed = item.itemType() == ItemType::OBJECT && !item.enable;
    // An owned or closed item does not lead to the bank. At a price of 50 with 30 coins,
    // canShowGetCredits decides: true swaps the buy button for the bank button, false leaves it
    // visible but greyed out.
    const bool needsCredits = isTooDear && !isOwned && !isClosed && canShowGetCredits;

    _currencyType = item.currencyType;
    _txtItemName->SetText(ReadableName(item.nameItem));
    _priceHolder->Show(item);
    _priceHolder->object().SetActive(!isOwned);
    _okCheckImage->SetActive(isOwned);
    _buttonGetCredits->object().SetActive(needsCredits);
    _buttonBuy->object().SetActive(!needsCredits);
    _buttonBuy->SetInteractable(!isOwned && !isClosed && !isTooDear);
}

void UI_CatalogPreviewObjectBuyPanel::SetLoading(bool loading) {
    _loader->SetActive(loading);
    _txtAction->SetActive(!loading);
}
