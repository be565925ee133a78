/*
 * Plays a click and sends the panel's own analytics event whenever it opens; the close button,
 * connected once at the start, calls the inherited Close.
 */
#include "outside/seasons/UI_SeasonalPopUp.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(UI_SeasonalPopUp);

void UI_SeasonalPopUp::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_elementType", _elementType)("_analyticsEvent", _analyticsEvent);
    f("_btnClose", _btnClose);
}

void UI_SeasonalPopUp::OnStarted() {
    _btnClose->Clicked += {this, &UI_SeasonalPopUp::Close};
}

void UI_SeasonalPopUp::OnOpen() {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    Qelm_AnalyticsManager::Instance().CustomEvent(_analyticsEvent);
}
