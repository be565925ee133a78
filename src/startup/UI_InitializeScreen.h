/*
 * Declares the screen that owns the connection phase and receives its result.
 */
#pragma once

#include "startup/InitAndConnectionPhase.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

#include <memory>

// What the player sees first, while the first phase runs.
class UI_InitializeScreen : public UI_AbstractZaredoZadedScreen {
public:
    UI_ElementType elementType() const override { return UI_ElementType::ZAREDO_ZADED_INITIALIZE; }
    ZaredoZadedScreenType screenType() const override { return ZaredoZadedScreenType::INITIALIZE; }

protected:
    void OnOpen() override;

private:
    void ConnectionPhaseComplete(const EventPhaseResult& phaseResult);

    // Created anew by each OnOpen and owned here, because its result comes back through a callback
    // to this screen.
    std::unique_ptr<InitAndConnectionPhase> _phase;
};
