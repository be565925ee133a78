#pragma once

#include "guides/TutorialMissionGoAbstractRoomStep.h"

// Leads to the park's star, then to the button that plays its game.
class TutorialMissionGoStepClickStarMinigame : public TutorialMissionGoAbstractRoomStep {
public:
    TutorialMissionGoStepClickStarMinigame()
        : TutorialMissionGoAbstractRoomStep(UI_ElementType::AVATAR_PANEL) {}

protected:
    void OnStart() override;
};
