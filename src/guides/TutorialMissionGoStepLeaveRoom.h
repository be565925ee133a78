#pragma once

#include "guides/TutorialMissionGoAbstractRoomStep.h"

// Leads to the hub, where the way to any other place begins. `isThere` tells whether the player is
// at the destination already. It is null for places that UI_RoomServices::IsDone checks.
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
