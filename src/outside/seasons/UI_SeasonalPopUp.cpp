#include "outside/seasons/UI_SeasonalPopUp.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(UI_SeasonalPopUp);

void UI_SeasonalPopUp::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_elementType", _elementType)("_analyticsEvent", _analyticsEvent);
    f("_popUp", _popUp)("_btnClose", _btnClose);
}

void UI_SeasonalPopUp::OnStarted() {
    _btnClose->Clicked += {this, &UI_SeasonalPopUp::Close};
}

void UI_SeasonalPopUp::OnOpen() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    _popUp->SetLocalScale(engine::Vec3(0.7f));
    engine::ScaleTo(*_popUp, engine::Vec3(1), 0.5f).SetEase(engine::Ease::OutBounce);
    Qelm_AnalyticsManager::Instance().CustomEvent(_analyticsEvent);
}
