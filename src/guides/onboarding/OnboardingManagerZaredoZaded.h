#pragma once

#include "engine/core/Component.h"

// In the hub only the way is open that the onboarding goes.
class OnboardingManagerZaredoZaded final : public engine::Component {
protected:
    void OnStarted() override;

private:
    void OnZaredoZadedRoomReady(int impression);
};
