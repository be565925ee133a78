#pragma once

#include "data/players/OnboardingStatus.h"

#include <memory>

class TaskBagItem;

// What the tutorial that the server has given the player allows at the moment. Ask each time: the
// answers change with the player's steps, and in a game room.
struct TutorialStatusId {
    enum class WHERE_TO_GO {
        CHOOSE_AREA_SCREEN,
        GO_TO_MY_HOME,
        GO_TO_FOREST,
        GO_TO_PARK,
        GO_TO_DISCO,
        AVATAR_CUSTOMIZATION
    };

    static bool OnboardingRunning() { return isOnboarding; }
    inline static bool isOnboarding = false; // says who leads through that story
    static bool CanSelectFriend() { return true; }

    // For the given step, whatever step the player is on.
    static bool CanRunContextTutorial(ContextTutorialId contextTutorialID);
    static bool CanRunTutorialMissions();
    static bool CanRunTaskMissions(); // whether daily tasks can be completed

    // Where the player goes in place of the hub when it first opens.
    static WHERE_TO_GO WhereToGoFromZaredoZaded();
    static bool CanAutoClickNeighboursInZaredoZaded();

    // The first missions are shown by hand: the next of them, null when all are complete. Unless
    // somebody is led already, the guide begins that points at it.
    static std::shared_ptr<TaskBagItem> FirstOpenTutorialMission();
    static bool CanShowHandOnFirstTutorialMissions();
    static void CheckShowHandOnFirstTutorialMissions();
};
