#pragma once

#include "avatars/AbstractStationController.h"
#include "guides/TutorialMissionGoAbstractRoomStep.h"
#include "tutorials/TutorialMissionStepsId.h"

class ForestController;

// Leads to a tree, the river or a bird's nest in the forest. The view glides there, and only this
// station can be tapped from then on. The step is done when the avatar has reached it; the reward
// is up to whoever started the guide.
class TutorialMissionGoStepCollect : public TutorialMissionGoAbstractRoomStep {
public:
    // These choose the tree, and the side (1 or 2) from which the camera looks at it. Both choices
    // also apply to later guides.
    static void SetIdTreeToTap(int idTree) { TREE_TO_TAP = idTree; }
    static void SetAlignCameraPos(int index) { _alignCameraPos = index; }

    explicit TutorialMissionGoStepCollect(TutorialMissionStepsId step)
        : TutorialMissionGoAbstractRoomStep(UI_ElementType::AVATAR_PANEL), _step(step) {}

protected:
    void OnStart() override;

private:
    void ChooseStation(const ForestController& forest);
    void HoldStations(const ForestController& forest);
    void OnAlignCameraToPosition();
    void OnTapStation(AbstractStationController& station);
    void OnTapStationBefore(AbstractStationController& station);

    static inline int TREE_TO_TAP = 105;
    static inline int _alignCameraPos = 1;

    TutorialMissionStepsId _step;
    engine::Ref<AbstractStationController> _station;
    engine::Vec3 _offsetCamera{0};
};
