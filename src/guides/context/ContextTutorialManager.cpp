/*
 * Starts the tutorial step that the player's onboarding status names when a room is ready, and
 * goes on from step to step as they complete. CreateContextTutorialStep replaces the current step
 * and sets ContextStep::running to match. OnStepComplete drops the finished step, reads the status
 * again and picks the missions, the next step or the closing words. One step at most is held at a
 * time, in _step.
 */
#include "guides/context/ContextTutorialManager.h"

#include "data/GameData.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/Presenter.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/ContextStep.h"
#include "tutorials/TutorialStatusId.h"
#include "tutorials/UI_GenericServices.h"

ENGINE_COMPONENT(ContextTutorialManager);

void ContextTutorialManager::OnStarted() {
    RoomSceneManager::OnCurrenRoomReadyBefore += {this, &ContextTutorialManager::OnCurrenRoomReady};
}

void ContextTutorialManager::OnDestroyed() {
    _step.reset();
    ContextStep::running = ContextTutorialId::NONE;
}

void ContextTutorialManager::OnCurrenRoomReady() {
    const ContextTutorialId id = GameData::userInformation().onboardingStatus.contextTutorialID;
    if (TutorialStatusId::CanRunContextTutorial(id)) CreateContextTutorialStep(id);
}

// Begins the step and shows its button; without a step, shows the button of the tasks instead.
void ContextTutorialManager::CreateContextTutorialStep(ContextTutorialId id) {
    _step = AbstractContextTutorialStep::GetFactory(id);
    ContextStep::running = _step ? id : ContextTutorialId::NONE;
    CurrentRoom::Instance()->GetRoomUIReferences()->SetIconTaskState();
    if (!_step) return;
    // The callback is set before Go, since a step can be finished as soon as it begins, as the
    // disco step is for a player who is already there.
    _step->Completed = {this, &ContextTutorialManager::OnStepComplete};
    _step->Go();
}

void ContextTutorialManager::OnStepComplete() {
    // Kept before the reset destroys the step, so that the listeners below still learn which one
    // is done.
    const ContextTutorialId done = _step->contextTutorialId();
    _step.reset();
    ContextStep::OnComplete.Invoke(done);
    const OnboardingStatus& status = GameData::userInformation().onboardingStatus;
    if (TutorialStatusId::CanRunTutorialMissions()) return SwitchToTutorialMissions();
    CreateContextTutorialStep(status.contextTutorialID);
    // COMPLETE has no row among the steps, so the call above has already set running to NONE and
    // updated the button that the hand now points at.
    if (status.contextTutorialID == ContextTutorialId::COMPLETE) SayThatAllIsLearnt();
}

void ContextTutorialManager::SwitchToTutorialMissions() {
    CreateContextTutorialStep(ContextTutorialId::NONE);
    Presenter::Say("label.tutorialMission.welcomeMessage", "Restrained",
                   {this, [](auto) { TutorialStatusId::CheckShowHandOnFirstTutorialMissions(); }});
}

void ContextTutorialManager::SayThatAllIsLearnt() {
    Presenter::Say("contextTutorial.finalMsg", "Hurray");
    const auto& services = *UI_GenericServices::Current();
    services.ShowHand({&CurrentRoom::Instance()->GetRoomUIReferences()->iconTasks->object()});
    Qelm_UI_AbstractElement::SuscribeOpenUIElement(
        {this, [&services](auto&) { services.HideHand(); }}, UI_ElementType::TASK_PANEL);
}
