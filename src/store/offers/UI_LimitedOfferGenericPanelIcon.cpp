#include "store/offers/UI_LimitedOfferGenericPanelIcon.h"

#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "store/offers/UI_LimitedOfferGenericPanel.h"

ENGINE_COMPONENT(UI_LimitedOfferGenericPanelIcon);

void UI_LimitedOfferGenericPanelIcon::Fields(engine::FieldList& f) {
    f("_bankBundleId", _bankBundleId)("_txtCounter", _txtCounter);
    f("_container", _container)("_button", _button);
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
        _objCat = GameData::bankBundleCatalog().GetItem(id);
        if (isRunning()) break;
        _objCat = nullptr;
    }
    _ready = true;
}

bool UI_LimitedOfferGenericPanelIcon::isRunning() const {
    return _objCat && _objCat->activeInCatalog && _objCat->IsTimeActive();
}

void UI_LimitedOfferGenericPanelIcon::OnUpdate() {
    if (!_objCat) return;
    _container->SetActive(_objCat->IsTimeActive());
    _txtCounter->SetText(_objCat->GetTimeRemainingToString());
}

void UI_LimitedOfferGenericPanelIcon::OnMouseDown() {
    if (!isRunning()) return;
    UI_LimitedOfferGenericPanel::SetObjCat(_objCat);
    UI_SystemManager::Instance().Open(UI_ElementType::LIMITED_OFFER_GENERIC);
}

engine::Routine UI_LimitedOfferGenericPanelIcon::OpenWhenReady() {
    co_await engine::Until([this] { return _ready; });
    if (!_objCat || UI_AbstractLimitedOfferPanel::HasShownPanelInSession()) co_return;
    const std::string bought = PersistentDataKeys::GetHasBoughtBundleKey(_objCat->iapItemId);
    if (!Qelm_PersistentDataManager::GetBoolean(bought)) OnMouseDown();
}
