#pragma once

#include "data/players/OnboardingStatus.h"

#include <memory>

class TaskBagItem;

// What the player's tutorial, which the server has chosen, allows at the moment. Ask each time: the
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
    inline static bool isOnboarding = false; // set by OnboardingManager
    static bool CanSelectFriend() { return true; }

    // Doesn't ask whether the player is on that step.
    static bool CanRunContextTutorial(ContextTutorialId contextTutorialID);
    static bool CanRunTutorialMissions();
    static bool CanRunTaskMissions(); // whether daily tasks can be completed

    // The first time the hub would open, the player may be sent elsewhere instead.
    // CHOOSE_AREA_SCREEN: he isn't, and the hub opens.
    static WHERE_TO_GO WhereToGoFromZaredoZaded();
    static bool CanAutoClickNeighboursInZaredoZaded();

    // The next of the first four missions, to which the hand leads; null when all are complete.
    static std::shared_ptr<TaskBagItem> FirstOpenTutorialMission();
    static bool CanShowHandOnFirstTutorialMissions();
    // Starts the guide to that mission if missions can be done and no other guide is running.
    static void CheckShowHandOnFirstTutorialMissions();
};
