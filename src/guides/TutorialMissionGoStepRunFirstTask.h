#pragma once

#include "guides/TutorialMissionGoAbstractRoomStep.h"

// Points at the button of the task that newcomers are to do, or whose prize they are to collect,
// until it is pressed.
class TutorialMissionGoStepRunFirstTask : public TutorialMissionGoAbstractRoomStep {
public:
    explicit TutorialMissionGoStepRunFirstTask(UI_ElementType panel)
        : TutorialMissionGoAbstractRoomStep(panel), _panel(panel) {}

protected:
    void OnStart() override;

private:
    void Point();
    void OnPressed();
    static engine::SceneObject* FindMission();

    UI_ElementType _panel;
};
