/*
 * Keeps the onboarding in step with the player's record. A room that becomes ready and a step that
 * completes both lead to GoOn, which reads the step's id from GameData and replaces the held
 * controller with a new one for that id.
 */
#include "guides/onboarding/OnboardingManager.h"

#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/catalogs/TaskType.h"
#include "rooms/scene/RoomSceneManager.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/TutorialStatusId.h"

ENGINE_COMPONENT(OnboardingManager);

void OnboardingManager::OnStarted() {
    RoomSceneManager::OnCurrenRoomReady += {this, [this] {
                                                if (TutorialStatusId::OnboardingRunning()) GoOn();
                                            }};
}

void OnboardingManager::GoOn() {
    CreateOnboardingStep(GameData::userInformation().onboardingStatus.onboardingID);
}

void OnboardingManager::CreateOnboardingStep(const std::string& onboardingID) {
    _step = OnboardingController::GetFactory(onboardingID);
    // Set before the returns below, so that an id for which the factory gives null also clears the
    // flag.
    TutorialStatusId::isOnboarding = _step != nullptr;
    if (onboardingID == "complete") return CheckRunFirstMissionTutorial();
    if (!_step) return;
    // Connected before Go, so that a completion can't go unheard. GoOn then reads the id afresh
    // from the record.
    _step->Completed = {this, &OnboardingManager::GoOn};
    _step->Go();
}

void OnboardingManager::CheckRunFirstMissionTutorial() {
    const auto mission =
        GameData::tutorialMissionsBag().GetItemByTaskId(int(TaskType::SaySomething));
    if (TutorialStatusId::CanRunTutorialMissions() && mission && !mission->complete &&
        !mission->taskToCollect && !TutorialMissionGoManager::IsTutorialMissionGoRunning())
        TutorialMissionGoManager::RunTutorialGo(
            TutotialMissionGoId::RUN_FIRST_TUTORIAL_MISSION_TASK);
}
