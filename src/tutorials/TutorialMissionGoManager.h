#pragma once

#include "tutorials/TutorialMissionGoGenericGo.h"

// Leads the player by the hand through one thing at a time, such as placing a chair out of the bag:
//
//     TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::PLACE_ITEM, {this, &X::OnEnd});
//
// A guide first leads to the place where the thing is done. It goes on from scene to scene, until
// the player has done the thing, or something else. Some guides only point and never end by
// themselves: whoever starts them stops them.
//
// Each scene makes its own steps (UI_GenericServices).
class TutorialMissionGoManager {
public:
    using EndCallback = engine::Callback<void(TutotialMissionGoId, StepResult)>;

    // Replaces the running guide, whose callback isn't called. After a change of scene, the
    // callback isn't called either; OnEventMissionComplete is still raised.
    static void RunTutorialGo(TutotialMissionGoId id, EndCallback callback = {});
    static void StopMission();
    static inline engine::Event<TutotialMissionGoId, StepResult> OnEventMissionComplete;

    // True also while the guide waits for the next scene.
    static bool IsTutorialMissionGoRunning() {
        return GetTutorialMissionGoId() != TutotialMissionGoId::NONE;
    }
    static TutotialMissionGoId GetTutorialMissionGoId();

    static void ChangeScene();           // continues the running guide in the new scene
    static void DestroyCurrentMission(); // hides the hand; the guide can go on later
};
