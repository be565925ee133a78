/*
 * Sends the player's avatar to one station of the forest and completes the step on arrival, before
 * the station has given anything. OnStart picks the station, switches off tapping for trees,
 * bubbles and birds, and lets the camera glide. After the glide the chosen station alone is made
 * tappable again. A tap on it leads to OnTapStation, which blocks other input while the avatar
 * walks, and the arrival leads to OnTapStationBefore.
 */
#include "guides/TutorialMissionGoStepCollect.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/core/Tween.h"
#include "guides/RoomAim.h"
#include "outside/BirdController.h"
#include "outside/ForestController.h"
#include "outside/NestController.h"
#include "outside/TreeController.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/OutsideManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "rooms/walk/AbstractWalkManager.h"

using StepCollect = TutorialMissionGoStepCollect;
using engine::Vec3;

static constexpr float LongestWay = 20; // seconds; a longer walk means that the avatar is stuck

void StepCollect::OnStart() {
    const OutsideManager* outside = room().outsideManager();
    const auto* forest =
        outside ? dynamic_cast<const ForestController*>(outside->GetOutsideController()) : nullptr;
    if (!forest) return Fail();
    ChooseStation(*forest);
    if (!_station) return Fail();
    HoldStations(*forest);
    Hold(room().HoldCamera());
    room().AlignCameraToTarget(_station->object(), _offsetCamera,
                               {this, &StepCollect::OnAlignCameraToPosition});
}

// A step that is neither wood nor river means the nest. If bird 1 doesn't exist, _station stays
// null and OnStart fails.
void StepCollect::ChooseStation(const ForestController& forest) {
    if (_step == TutorialMissionStepsId::COLLECT_WOOD) {
        _station = forest.GetTreeManager()->GetTreeFromId(TREE_TO_TAP);
        // Side 1 gives the offset (0, 0, 4); any other value gives (-1, 0, 3).
        _offsetCamera = _alignCameraPos == 1 ? Vec3(0, 0, 4) : Vec3(-1, 0, 3);
    } else if (_step == TutorialMissionStepsId::COLLECT_RIVER) {
        _station = forest.GetBubbleManager()->GetTutorialBubbleController();
        _offsetCamera = Vec3(0, 0, 2);
    } else if (const BirdController* bird = forest.GetBirdManager()->GetBirdControllerFromId(1)) {
        _station = bird->GetNestController();
        _offsetCamera = NestController::alignCameraPosition1;
    }
}

void StepCollect::HoldStations(const ForestController& forest) {
    // The same lambda switches tapping off now and on again at the end. It holds Refs, since the
    // forest may be gone by then.
    const auto setCanTap = [trees = engine::Ref(forest.GetTreeManager()),
                            bubbles = engine::Ref(forest.GetBubbleManager()),
                            birds = engine::Ref(forest.GetBirdManager())](bool canTap) {
        if (trees) canTap ? trees->ActivateTapTrees() : trees->DeactivateTapTrees();
        if (bubbles) canTap ? bubbles->EnableShowBubble() : bubbles->DisableShowBubble();
        if (birds) birds->SetCanTap(canTap);
    };
    setCanTap(false);
    AtEnd([setCanTap] { setCanTap(true); });
}

void StepCollect::OnAlignCameraToPosition() {
    if (_step == TutorialMissionStepsId::COLLECT_RIVER) {
        auto* bubbles = _station->object().GetComponentInParents<BubbleManager>();
        bubbles->AddTutorialBubble();
        AtEnd([bubbles = engine::Ref(bubbles)] {
            if (bubbles) bubbles->RemoveBubbleTutorial();
        });
    }
    // Has to follow HoldStations, which switched tapping off for all three kinds of station.
    _station->canTap = true;
    room().walkManager()->OnTapStation += {this, &StepCollect::OnTapStation};
    _station->OnTapStationBefore += {this, &StepCollect::OnTapStationBefore};
    PointAt([station = _station]() -> Way {
        return {station ? RoomAim::At(*station) : UI_TutorialHand::Place(), {}};
    });
}

// The player can do nothing else until his avatar has reached the station. If it never does, the
// step starts over.
void StepCollect::OnTapStation(AbstractStationController& station) {
    // Other stations may report a tap as well, and these must not stop the hand or lock the
    // controls.
    if (&station != _station) return;
    PointAt({});
    UI_SystemManager::Instance().HideMessage();
    Hold(room().HoldWalking());
    Hold(references().canUse.Hold());
    // Counts from the tap, not from the start of the step, so the player can take his time before
    // tapping.
    engine::CallLater(*this, LongestWay, {this, &StepCollect::Retry});
}

// Keeps the station from giving a reward: that is up to whoever started the guide.
void StepCollect::OnTapStationBefore(AbstractStationController& station) {
    station.canTap = false;
    room().StopFollowObject();
    Complete();
}
