/*
 * Opens the wardrobe over this screen in its CREATE_SKIN state and waits for its exit event, which
 * leads on to the hub. The wardrobe's state is set before the wardrobe is opened, and OnClose
 * shuts it again.
 */
#include "startup/UI_CreateSkinScreen.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "wardrobe/UI_AvatarCustomizationManager.h"

ENGINE_COMPONENT(UI_CreateSkinScreen);

using Wardrobe = UI_AvatarCustomizationManager;

void UI_CreateSkinScreen::OnStarted() {
    Wardrobe::OnNeedToExitAvatarCustomization +=
        {this, &UI_CreateSkinScreen::OnNeedToExitAvatarCustomization};
}

void UI_CreateSkinScreen::OnOpen() {
    HideLoader();
    Wardrobe::SetAvatarCustomizationPanelState(AvatarCustomizationPanelState::CREATE_SKIN);
    UI_SystemManager::Instance().Open(UI_ElementType::AVATAR_CUSTOMIZATION);
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_screen_createSkin");
}

// Also closes the wardrobe when a lost connection leads away from here.
void UI_CreateSkinScreen::OnClose() {
    UI_SystemManager::Instance().Close(UI_ElementType::AVATAR_CUSTOMIZATION);
}

void UI_CreateSkinScreen::OnNeedToExitAvatarCustomization(AvatarCustomizationPanelState) {
    // The event belongs to the wardrobe class, not to this visit, so exits from a wardrobe opened
    // elsewhere arrive here too.
    if (!isOpen()) return;
    ShowLoader("generic.label.registeringUser");
    GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
}
