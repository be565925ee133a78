#pragma once

#include "startup/GetAllReadablesPhase.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

#include <memory>

// Every road into the game passes here. With the built-in server nobody signs in: the download
// begins at once, and the logo stays.
class UI_LoginScreen : public UI_AbstractZaredoZadedScreen {
public:
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_LOGIN; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::LOGIN; }

    void Fields(engine::FieldList& f) override;

    // Starts the screen; it shows itself only when the player has something to choose.
    void Open() override;
    void Close() override;

protected:
    void OnStarted() override;

private:
    void OnLogoAnimationComplete();
    void GetReadablesPhase();
    void GetReadablesPhaseComplete(const EventPhaseResult& phaseResult);

    // Whatever leaves this screen waits for the logo, however fast the connection is.
    engine::Routine Leave(EventPhaseResult phaseResult);

    engine::Ref<engine::SceneObject> _waiting; // in place of the loader, without a server
    std::unique_ptr<GetAllReadablesPhase> _readables;
    bool _isLogoAnimationComplete = false;
};
