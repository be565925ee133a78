/*
 * Records an analytics event and hides the loader at each opening, then offers one button that
 * leads to the store page. The button stays hidden where RateMeManager::CanRate() finds no web
 * address to open, and a press is recorded before the page opens.
 */
#include "startup/UI_UpdateVersionGameScreen.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "engine/ui/Button.h"
#include "startup/RateMeManager.h"

ENGINE_COMPONENT(UI_UpdateVersionGameScreen);

void UI_UpdateVersionGameScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_btnReconnect", _btnReconnect);
}

void UI_UpdateVersionGameScreen::OnStarted() {
    _btnReconnect->Clicked += {this, &UI_UpdateVersionGameScreen::OnButtonPress};
}

void UI_UpdateVersionGameScreen::OnOpen() {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_update_version");
    HideLoader();
    _btnReconnect->object().SetActive(RateMeManager::CanRate());
}

void UI_UpdateVersionGameScreen::OnButtonPress() {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_connect_update_version_click");
    RateMeManager::RateGame();
}
