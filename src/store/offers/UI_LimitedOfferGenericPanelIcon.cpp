/*
 * Picks the first running offer from a list of ids and shows it as a button with a countdown. The
 * choice is made once, after the user's status has become active, and sets _ready, for which the
 * automatic opening waits. From then on GetObjCat checks the chosen id again at each use, so the
 * icon disappears when the offer ends.
 */
#include "store/offers/UI_LimitedOfferGenericPanelIcon.h"

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "store/offers/UI_LimitedOfferGenericPanel.h"

ENGINE_COMPONENT(UI_LimitedOfferGenericPanelIcon);

void UI_LimitedOfferGenericPanelIcon::Fields(engine::FieldList& f) {
    f("_bankBundleId", _bankBundleId)("_txtCounter", _txtCounter);
    f("_container", _container)("_button", _button)("_icon", _icon);
}

void UI_LimitedOfferGenericPanelIcon::OnStarted() {
    _button->Clicked += {this, &UI_LimitedOfferGenericPanelIcon::OnMouseDown};
    StartRoutine(ChooseOffer());
}

engine::Routine UI_LimitedOfferGenericPanelIcon::ChooseOffer() {
    while (GameData::userStatus() != "active") {
        co_await engine::Seconds(0.1f);
    }
    for (const int id : _bankBundleId) {
        // Stored before the test, because GetObjCat looks at _objCat.
        _objCat = id;
        if (GetObjCat()) break;
    }
    if (const auto* offer = GetObjCat()) _icon->SetSprite(offer->namePrefab);
    _ready = true;
}

const BankBundleCatalogItem* UI_LimitedOfferGenericPanelIcon::GetObjCat() const {
    const BankBundleCatalogItem* row = GameData::bankBundleCatalog().GetItem(_objCat);
    // A row that is switched off or out of time counts as no offer, so callers need just one null
    // check.
    return row && row->activeInCatalog && row->IsTimeActive() ? row : nullptr;
}

void UI_LimitedOfferGenericPanelIcon::OnUpdate() {
    const BankBundleCatalogItem* offer = GetObjCat();
    _container->SetActive(offer);
    if (offer) _txtCounter->SetText(offer->GetTimeRemainingToString());
}

void UI_LimitedOfferGenericPanelIcon::OnMouseDown() {
    if (!GetObjCat()) return;
    UI_LimitedOfferGenericPanel::SetObjCat(_objCat);
    UI_SystemManager::Instance().Open(UI_ElementType::LIMITED_OFFER_GENERIC);
}

engine::Routine UI_LimitedOfferGenericPanelIcon::OpenWhenReady() {
    // The request may come before ChooseOffer has finished, when there is no offer to judge yet.
    co_await engine::Until([this] { return _ready; });
    const BankBundleCatalogItem* offer = GetObjCat();
    if (!offer || UI_AbstractLimitedOfferPanel::HasShownPanelInSession()) co_return;
    const std::string bought = PersistentDataKeys::GetHasBoughtBundleKey(offer->iapItemId);
    // Takes the same path as a press, which also sets the offer that the panel will show.
    if (!Qelm_PersistentDataManager::GetBoolean(bought)) OnMouseDown();
}
