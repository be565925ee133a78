#pragma once

#include "engine/core/Component.h"
#include "guides/onboarding/OnboardingController.h"

// A tutorial that is one story: a welcome in a public room, a home to fill, something to craft, and
// a last present. The server names each next step; if the player leaves the room, his step begins
// anew in the next one.
//
// The story doesn't begin by itself: CreateOnboardingStep("publicRoomWelcome") starts it.
class OnboardingManager final : public engine::Component {
public:
    void CreateOnboardingStep(const std::string& onboardingID); // replaces the current step

protected:
    void OnStarted() override;

private:
    void GoOn(); // starts the player's current step
    void CheckRunFirstMissionTutorial();

    std::unique_ptr<OnboardingController> _step;
};
