#pragma once

#include "tutorials/TutorialMissionGoGenericGo.h"

// Leads the player by the hand through one thing at a time, such as placing a chair out of the bag:
//
//     TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::PLACE_ITEM, {this, &X::OnEnd});
//
// A guide begins with the way to the place where the thing is done, and goes on in every scene that
// the player enters until it is done or he does something else. Some guides only point and never
// end by themselves: who has started them stops them.
//
// The steps are the scene's (UI_GenericServices).
class TutorialMissionGoManager {
public:
    using EndCallback = engine::Callback<void(TutotialMissionGoId, StepResult)>;

    // In place of the one that runs, whose callback hears nothing. A change of scene drops the
    // callback; the event is always raised.
    static void RunTutorialGo(TutotialMissionGoId id, EndCallback callback = {});
    static void StopMission();
    static inline engine::Event<TutotialMissionGoId, StepResult> OnEventMissionComplete;

    // Also while it waits for the next scene.
    static bool IsTutorialMissionGoRunning() {
        return GetTutorialMissionGoId() != TutotialMissionGoId::NONE;
    }
    static TutotialMissionGoId GetTutorialMissionGoId();

    static void ChangeScene();           // goes on with the running mission in the new scene
    static void DestroyCurrentMission(); // its hand hides; the mission stays to be continued
};
