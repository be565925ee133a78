/*
 * Joins the model preview with the buy and craft panels and follows an order from the button to
 * the server's answer. A selection goes to the model and to the one panel that fits the tab; later
 * changes of coins, energy or bags refresh only the panel. A press on either button remembers the
 * item and raises OnBuyItemClick, and the sending is left to the listeners. A successful answer is
 * reported for the remembered item, but celebrated only if that item is still the selected one.
 */
#include "store/UI_CatalogPreviewObjectManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/catalogs/AbstractCatalogItem.h"
#include "engine/ui/Button.h"
#include "protocol/SmartfoxManager.h"
#include "protocol/store/Purchases.h"
#include "store/UI_CatalogPreviewCraftPanel.h"
#include "store/UI_CatalogPreviewObjectBuyPanel.h"
#include "store/UI_CatalogPreviewObjectItem.h"

ENGINE_COMPONENT(UI_CatalogPreviewObjectManager);

void UI_CatalogPreviewObjectManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_previewObject", _previewObject)("_buyPanel", _buyPanel)("_craftPanel", _craftPanel);
}

void UI_CatalogPreviewObjectManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    Qelm_Multiuser::Instance().Suscribe(this, {OutputCatalogBuyItem::Id, OutputCraftItem::Id});
    _buyPanel->GetButtonBuy().Clicked += {this, &UI_CatalogPreviewObjectManager::BuyObject};
    _craftPanel->GetButtonBuy().Clicked += {this, &UI_CatalogPreviewObjectManager::BuyObject};
    // Coins and energy may come while the store is open.
    SmartfoxManager::OnStatisticUpdate +=
        {this, &UI_CatalogPreviewObjectManager::OnStatisticUpdate};
}

// --- The item ---

void UI_CatalogPreviewObjectManager::OnSelectObject(AbstractCatalogItem* item, ItemType itemType) {
    if (!item) return Close();
    if (!isOpen()) Open();
    // Selecting the same item in the same tab again would needlessly load its model anew. Close
    // resets the selection to null, so after reopening even the same item is loaded.
    if (item == _catalogItemSelected && itemType == _itemType) return;
    _catalogItemSelected = item;
    _itemType = itemType;
    _previewObject->OnSelectObject(*item);
    UpdatePreviewObject();
}

void UI_CatalogPreviewObjectManager::UpdatePreviewObject() {
    // Statistics can arrive while nothing is selected.
    if (!_catalogItemSelected) return;
    const bool isCraft = _itemType == ItemType::COMPONENT;
    _buyPanel->object().SetActive(!isCraft);
    _craftPanel->object().SetActive(isCraft);
    if (isCraft) {
        _craftPanel->OnSelectObject(*_catalogItemSelected);
    } else {
        _buyPanel->OnSelectObject(*_catalogItemSelected);
    }
}

void UI_CatalogPreviewObjectManager::OnStatisticUpdate(const UserStatisticInformation& change) {
    if (IsPlayer(change.userId)) UpdatePreviewObject();
}

void UI_CatalogPreviewObjectManager::SetColor(int idColor) {
    // Does not repaint the model on show; the colour counts from the next selected item on.
    _previewObject->SetColor(idColor);
}

void UI_CatalogPreviewObjectManager::SetLoading(bool loading) {
    _buyPanel->SetLoading(loading);
    _craftPanel->SetLoading(loading);
}

void UI_CatalogPreviewObjectManager::Close() {
    // The ordered item is kept on purpose: an answer that comes after closing is still reported,
    // while Celebrate finds that the selection differs and stays quiet.
    _catalogItemSelected = nullptr;
    _previewObject->Close();
    Qelm_UI_AbstractElement::Close();
}

// --- Buying ---

// Remembers the item: the player may select another one before the server answers.
void UI_CatalogPreviewObjectManager::BuyObject() {
    _catalogItemOrdered = _catalogItemSelected;
    OnBuyItemClick.Invoke(_itemType);
}

void UI_CatalogPreviewObjectManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // A refused order, or an answer when nothing was ordered from here, has no effect in this
    // class.
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED || !_catalogItemOrdered) return;
    if (trama.TramaID() == OutputCatalogBuyItem::Id) {
        ReportPurchase();
        // OnCreated subscribes to two messages only, so the other branch is the answer to
        // crafting.
        Celebrate(AUDIO_CLIPS::BUY_ITEM);
    } else {
        const AbstractCatalogItem& item = *_catalogItemOrdered;
        Qelm_AnalyticsManager::Instance().EventCraftItem(
            std::to_string(item.idItem), item.namePrefab, engine::EnumName(item.itemType()));
        StartRoutine(CelebrateCraft());
    }
}

void UI_CatalogPreviewObjectManager::ReportPurchase() const {
    const AbstractCatalogItem* item = _catalogItemOrdered;
    const std::string id = std::to_string(item->idItem), type = engine::EnumName(item->itemType());
    // Price and currency are read when the answer arrives, not when the button was pressed.
    const int price = AbstractCatalogItem::GetItemPrice(item);
    const int currency = AbstractCatalogItem::GetItemCurrencyType(item);
    auto& analytics = Qelm_AnalyticsManager::Instance();
    analytics.EventBuyItem(id, item->namePrefab, type, static_cast<float>(price), currency);
    for (const char* service : {"FIREBASE", "OSTRAND"}) {
        analytics.CustomEventByAnalyticId(service, "custom_buy_" + type,
                                          {{"idItem", id},
                                           {"itemName", item->namePrefab},
                                           {"itemType", type},
                                           {"price", price},
                                           {"currencyType", currency}});
    }
}

void UI_CatalogPreviewObjectManager::Celebrate(AUDIO_CLIPS sound) {
    // The player may have moved on to another item, and the confetti would then celebrate the
    // wrong model. For crafting this is checked after the wait, so a change during the flight
    // counts too.
    if (_catalogItemOrdered != _catalogItemSelected) return;
    AudioManager::Instance().Play(sound);
    _previewObject->BuyObject();
}

// Waits while the materials fly to the object.
engine::Routine UI_CatalogPreviewObjectManager::CelebrateCraft() {
    // Equals SecondsOfFlight in the row of materials; change the two together, or sound and
    // confetti no longer meet the end of the flight.
    co_await engine::Seconds(1.5f);
    Celebrate(AUDIO_CLIPS::CRAFT_ITEM);
}
