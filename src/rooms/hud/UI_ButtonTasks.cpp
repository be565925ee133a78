/*
 * Decides when the mark is shown and which panel a tap opens. The subscribed messages and the
 * room's ready notice are mere triggers: each makes UpdateNotificationSign work the mark out
 * afresh from GameData.
 */
#include "rooms/hud/UI_ButtonTasks.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/tasks/Tasks.h"
#include "rooms/scene/RoomSceneManager.h"
#include "tutorials/TutorialStatusId.h"

ENGINE_COMPONENT(UI_ButtonTasks);

void UI_ButtonTasks::Fields(engine::FieldList& f) {
    f("ImgMark", ImgMark);
}

void UI_ButtonTasks::OnStarted() {
    UI_RoomButton::OnStarted();
    Qelm_Multiuser::Instance().Suscribe(this, {IncomingTaskComplete::Id, IncomingGetBagTasks::Id,
                                               IncomingTutorialMissionComplete::Id});
    RoomSceneManager::OnCurrenRoomReadyBefore += {this, &UI_ButtonTasks::UpdateNotificationSign};
}

void UI_ButtonTasks::ReceiveTrama(const Qelm_AbstractIncomingTrama&) {
    // Neither the content nor the result of the message is read, so the bag must already hold the
    // change for the mark to follow it.
    UpdateNotificationSign();
}

void UI_ButtonTasks::UpdateNotificationSign() {
    // One bag replaces the other: while missions can run, an unfinished ordinary task raises no
    // mark.
    const TaskBag& tasks = TutorialStatusId::CanRunTutorialMissions()
                               ? GameData::tutorialMissionsBag()
                               : GameData::taskBag();
    ImgMark->SetActive(!tasks.AreAllTasksComplete());
}

void UI_ButtonTasks::OpenTaskPanel() {
    // Onboarding is asked first and wins when missions can run too.
    const UI_ElementType panel =
        TutorialStatusId::OnboardingRunning()        ? UI_ElementType::TASK_ONBOARDING_PANEL
        : TutorialStatusId::CanRunTutorialMissions() ? UI_ElementType::TUTORIAL_MISSIONS
                                                     : UI_ElementType::TASK_PANEL;
    UI_SystemManager::Instance().Open(panel);
}
