#pragma once

#include "engine/core/Component.h"

// In the hub, enables only the button to the place where the onboarding goes on.
class OnboardingManagerZaredoZaded final : public engine::Component {
protected:
    void OnStarted() override;

private:
    void OnZaredoZadedRoomReady(int impression);
};
