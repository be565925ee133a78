#pragma once

#include "engine/core/Component.h"
#include "guides/onboarding/OnboardingController.h"

// A tutorial that is one story: from a welcome in a public room over a home that is filled and a
// thing that is crafted, to a last present. The server names each next step; who leaves the room
// begins his step anew in the next one.
//
// Nobody begins the story by himself: CreateOnboardingStep("publicRoomWelcome") does.
class OnboardingManager final : public engine::Component {
public:
    void CreateOnboardingStep(const std::string& onboardingID); // in place of the current one

protected:
    void OnStarted() override;

private:
    void GoOn(); // where the player is
    void CheckRunFirstMissionTutorial();

    std::unique_ptr<OnboardingController> _step;
};
