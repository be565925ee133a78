#pragma once

#include "startup/UI_AbstractZaredoZadedScreen.h"

namespace engine {
class Button;
}

// Sends the player to the store when the server no longer accepts this version of the game.
class UI_UpdateVersionGameScreen : public UI_AbstractZaredoZadedScreen {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_UPDATE_GAME; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::UPDATE_GAME; }

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void OnButtonPress();

    engine::Ref<engine::Button> _btnReconnect;
};
