#pragma once

#include "guides/TutorialMissionGoAbstractRoomStep.h"

// Points at the button of the first mission that newcomers are to do, until it is pressed.
class TutorialMissionGoStepRunFirstTask : public TutorialMissionGoAbstractRoomStep {
public:
    TutorialMissionGoStepRunFirstTask()
        : TutorialMissionGoAbstractRoomStep(UI_ElementType::TUTORIAL_MISSIONS) {}

protected:
    void OnStart() override;

private:
    void Point();
};
