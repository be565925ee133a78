#pragma once

#include "startup/GetAllReadablesPhase.h"
#include "startup/UI_AbstractZaredoZadedScreen.h"

#include <memory>

// The screens from which a player enters the game: everything is downloaded, then the hub opens.
class UI_AbstractSignInScreen : public UI_AbstractZaredoZadedScreen {
protected:
    void GetReadablesPhase();
    virtual void GetReadablesPhaseComplete(const EventPhaseResult& phaseResult);

    virtual void ShowDownload() { ShowLoader("generic.label.retrievingData"); }

private:
    std::unique_ptr<::GetAllReadablesPhase> _readables;
};
