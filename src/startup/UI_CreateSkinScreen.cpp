#include "startup/UI_CreateSkinScreen.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"

ENGINE_COMPONENT(UI_CreateSkinScreen);

void UI_CreateSkinScreen::OnOpen() {
    HideLoader();
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_screen_createSkin");
    if (UI_SystemManager::Instance().Open(UI_ElementType::AVATAR_CUSTOMIZATION)) return;
    // Without an editor the player gets the figure that everyone begins with.
    GameData::userInformation().skin = GetDefaultSkin();
    GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
}
