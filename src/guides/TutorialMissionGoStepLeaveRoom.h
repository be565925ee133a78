#pragma once

#include "guides/TutorialMissionGoAbstractRoomStep.h"

// The way to another place begins with the way back to the hub. For the places that are not known
// to be reached by themselves, the step says so when it has begun there.
class TutorialMissionGoStepLeaveRoom : public TutorialMissionGoAbstractRoomStep {
public:
    using IsThere = bool (*)();

    explicit TutorialMissionGoStepLeaveRoom(IsThere isThere)
        : TutorialMissionGoAbstractRoomStep(UI_ElementType::AVATAR_PANEL), _isThere(isThere) {}

protected:
    void OnStart() override;

private:
    void Point();

    IsThere _isThere;
};
