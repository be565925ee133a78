#pragma once

#include "startup/UI_AbstractZaredoZadedScreen.h"
#include "wardrobe/AvatarCustomizationPanelState.h"

// A player without a figure comes here in place of the hub, makes one in the wardrobe and goes on.
class UI_CreateSkinScreen : public UI_AbstractZaredoZadedScreen {
public:
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_CREATE_SKIN; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::CREATE_SKIN; }
    bool CanManageLostConnection() const override { return true; }

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void OnNeedToExitAvatarCustomization(AvatarCustomizationPanelState);
};
