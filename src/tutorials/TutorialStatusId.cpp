/*
 * Tells which tutorials and tasks the player may do at the moment, from the onboarding status in
 * GameData and the scene he is in. Nothing is stored here, so an answer holds only until the
 * status or the scene changes. The tests build on each other: the hand for the first missions
 * needs both permission to do tutorial missions and a mission that is still open.
 * TutorialMissionGoManager is asked whether a guide is running, and is told to start one.
 */
#include "tutorials/TutorialStatusId.h"

#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/catalogs/TaskType.h"
#include "data/players/UserInformation.h"
#include "data/rooms/RoomInformation.h"
#include "engine/core/World.h"
#include "tutorials/TutorialMissionGoManager.h"

#include <algorithm>

using enum OnboardingStatus::TUTORIAL_VERSION;
using TUTORIAL_STATUS = OnboardingStatus::TUTORIAL_STATUS;

static const OnboardingStatus& Status() {
    return GameData::userInformation().onboardingStatus;
}

// A game room needs both the scene and the room data to agree. Null room data counts as no game
// room, so the tests that use this don't hold anything back then.
static bool IsInGameRoom() {
    const RoomInformation* room = GameData::roomInformation();
    return engine::World::Current().sceneName() == "RoomScene" && room && room->IsGameRoom();
}

// The full context tutorial, or the short one before the missions.
static bool HasContextTutorial() {
    // The short version counts only while its status is still CONTEXT_TUTORIAL. Once that becomes
    // TUTORIAL_MISSIONS, this turns false and CanRunTutorialMissions takes over.
    const OnboardingStatus& status = Status();
    return status.tutorialVersion == CONTEXT_TUTORIAL ||
           (status.tutorialVersion == SHORT_CONTEXT_THEN_TUTORIAL_MISSION &&
            status.tutorialStatus == TUTORIAL_STATUS::CONTEXT_TUTORIAL);
}

// NONE and COMPLETE stand for no step, so they are refused whatever the version.
bool TutorialStatusId::CanRunContextTutorial(ContextTutorialId contextTutorialID) {
    return !IsInGameRoom() && contextTutorialID != ContextTutorialId::NONE &&
           contextTutorialID != ContextTutorialId::COMPLETE && HasContextTutorial();
}

bool TutorialStatusId::CanRunTutorialMissions() {
    const OnboardingStatus& status = Status();
    return !IsInGameRoom() && status.tutorialVersion == SHORT_CONTEXT_THEN_TUTORIAL_MISSION &&
           status.tutorialStatus == TUTORIAL_STATUS::TUTORIAL_MISSIONS;
}

bool TutorialStatusId::CanRunTaskMissions() {
    if (IsInGameRoom()) return false;
    const OnboardingStatus& status = Status();
    switch (status.tutorialVersion) {
    case CONTEXT_TUTORIAL:
        // Both ends count: a player without a context step and one who has finished them may do
        // tasks, but one in the middle, such as at CHAT_MSG, may not.
        return status.contextTutorialID == ContextTutorialId::NONE ||
               status.contextTutorialID == ContextTutorialId::COMPLETE;
    case SHORT_CONTEXT_THEN_TUTORIAL_MISSION:
        return status.tutorialStatus == TUTORIAL_STATUS::TUTORIAL_MISSIONS_COMPLETE;
    default:
        return false;
    }
}

TutorialStatusId::WHERE_TO_GO TutorialStatusId::WhereToGoFromZaredoZaded() {
    using enum ContextTutorialId;
    constexpr ContextTutorialId inForest[] = {PLAY_ANIMATION, SHOW_EMOJI, CHAT_MSG,
                                              COLLECT_RIVER_AND_CRAFT};
    const bool isInForest =
        std::ranges::find(inForest, Status().contextTutorialID) != std::end(inForest);
    // The version is tested as well as the step: CHAT_MSG leads to the forest during a context
    // tutorial, but to the area screen if the short version has already moved on to its missions.
    return HasContextTutorial() && isInForest ? WHERE_TO_GO::GO_TO_FOREST
                                              : WHERE_TO_GO::CHOOSE_AREA_SCREEN;
}

bool TutorialStatusId::CanAutoClickNeighboursInZaredoZaded() {
    const auto version = Status().tutorialVersion;
    const bool isGuided =
        version == CONTEXT_TUTORIAL || version == SHORT_CONTEXT_THEN_TUTORIAL_MISSION;
    // Only the two guided versions are held back, and only while a guide is running.
    return !isGuided || !TutorialMissionGoManager::IsTutorialMissionGoRunning();
}

std::shared_ptr<TaskBagItem> TutorialStatusId::FirstOpenTutorialMission() {
    using enum TaskType;
    // The order here is the order in which the hand leads through the missions. One that isn't in
    // the bag is passed over like a complete one: with ChangeColor complete and ChangePattern
    // absent, MoveItem is next.
    constexpr TaskType firstMissions[] = {ChangeColor, ChangePattern, MoveItem, UseSticker};
    for (const TaskType type : firstMissions) {
        auto mission = GameData::tutorialMissionsBag().GetItemByTaskId(int(type));
        if (mission && !mission->complete) return mission;
    }
    return nullptr;
}

bool TutorialStatusId::CanShowHandOnFirstTutorialMissions() {
    return CanRunTutorialMissions() && FirstOpenTutorialMission();
}

// The running guide is tested first because RunTutorialGo would replace it; so repeated calls
// don't restart a guide.
void TutorialStatusId::CheckShowHandOnFirstTutorialMissions() {
    if (!TutorialMissionGoManager::IsTutorialMissionGoRunning() &&
        CanShowHandOnFirstTutorialMissions())
        TutorialMissionGoManager::RunTutorialGo(
            TutotialMissionGoId::RUN_FIRST_TUTORIAL_MISSION_TASK);
}
