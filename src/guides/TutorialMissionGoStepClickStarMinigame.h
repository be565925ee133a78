#pragma once

#include "guides/TutorialMissionGoAbstractRoomStep.h"

// The park's star, and the button that plays its game.
class TutorialMissionGoStepClickStarMinigame : public TutorialMissionGoAbstractRoomStep {
public:
    TutorialMissionGoStepClickStarMinigame()
        : TutorialMissionGoAbstractRoomStep(UI_ElementType::AVATAR_PANEL) {}

protected:
    void OnStart() override;
};
