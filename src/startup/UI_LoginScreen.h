#pragma once

#include "startup/GetAllReadablesPhase.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

#include <memory>

// Every road into the game passes here. With the built-in server nobody signs in: the download
// begins at once, behind the loader.
class UI_LoginScreen : public UI_AbstractZaredoZadedScreen {
public:
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_LOGIN; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::LOGIN; }

    // Starts the screen; it shows itself only when the player has something to choose.
    void Open() override;

protected:
    void OnStarted() override;

private:
    void OnLogoAnimationComplete();
    void GetReadablesPhase();
    void GetReadablesPhaseComplete(const EventPhaseResult& phaseResult);

    // Whatever leaves this screen waits for the logo, however fast the connection is.
    engine::Routine Leave(EventPhaseResult phaseResult);

    std::unique_ptr<GetAllReadablesPhase> _readables;
    bool _isLogoAnimationComplete = false;
};
