#pragma once

#include "startup/UI_AbstractZaredoZadedScreen.h"

namespace engine {
class Button;
}

// The server no longer takes this version of the game: the only way leads to the store.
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
