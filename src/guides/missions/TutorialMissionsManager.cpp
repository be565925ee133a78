/*
 * Watches the open tutorial missions and tells the server when the player has done one. OnStarted
 * subscribes to the server's messages and starts a routine that waits for the missions and then
 * gives each open one a controller. A finished controller leads to OnTaskComplete, which only
 * sends a request. The mission stops being watched when the server's successful reply comes back
 * through ReceiveTrama, where the analytics events are counted too.
 */
#include "guides/missions/TutorialMissionsManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/players/UserInformation.h"
#include "guides/StationLesson.h"
#include "tutorials/TutorialStatusId.h"

ENGINE_COMPONENT(TutorialMissionsManager);

namespace {

// A mission at one of the forest's stations, where the player is given something the first time.
class TaskControllerStation final : public AbstractTaskController {
public:
    TaskControllerStation(Task task, Report report, StationLesson::Type type)
        : AbstractTaskController(std::move(task), std::move(report)), _lesson(type, IdTree) {
        // The lesson decides when the station has been used, and its end is the end of the
        // mission.
        _lesson.Learnt = {this, &TaskControllerStation::TaskComplete};
    }

private:
    static constexpr int IdTree = 203;

    StationLesson _lesson;
};

void CountMission(const char* event, const TaskBagItem& mission) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event, {{"idItem", mission.objCat->idItem}});
}
void CountMission(const char* event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

} // namespace

void TutorialMissionsManager::OnStarted() {
    // For players with another kind of tutorial nothing is subscribed or started, so this manager
    // stays idle.
    if (GameData::userInformation().onboardingStatus.tutorialVersion !=
        OnboardingStatus::TUTORIAL_VERSION::SHORT_CONTEXT_THEN_TUTORIAL_MISSION)
        return;
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingTutorialMissionToCollect::Id, IncomingTutorialMissionComplete::Id});
    StartRoutine(CreateTutorialMissions());
}

// Waits for the missions, which may begin while the player is in the room.
engine::Routine TutorialMissionsManager::CreateTutorialMissions() {
    co_await engine::EndOfFrame();
    co_await engine::Until([] { return GameData::tutorialMissionsBag().ready; });
    // Being loaded isn't enough: the missions may be allowed only later, when the steps before
    // them are over, so this is asked again every half second.
    while (!TutorialStatusId::CanRunTutorialMissions()) {
        co_await engine::Seconds(0.5f);
    }
    const TaskBag& missions = GameData::tutorialMissionsBag();
    for (int i = 0; i < missions.GetAmountItems(); ++i) {
        const auto mission = missions.GetItemByIndex(i);
        // A mission whose prize is waiting or already taken needs no controller; watching it would
        // report it a second time.
        if (!mission->complete && !mission->taskToCollect) Watch(mission);
    }
}

std::unique_ptr<AbstractTaskController>
TutorialMissionsManager::NewTaskController(const Task& task) {
    using Type = StationLesson::Type;
    // A mission is a station's if its idItem equals the number of that station's guide. One with
    // the river's number gets a TaskControllerStation for the river; one that matches none of the
    // three gets the usual controller.
    for (const Type type : {Type::WOOD, Type::RIVER, Type::BIRD}) {
        if (task->objCat->idItem != static_cast<int>(StationLesson::GuideOf(type))) continue;
        return std::make_unique<TaskControllerStation>(
            task, AbstractTaskController::Report{this, &TutorialMissionsManager::OnTaskComplete},
            type);
    }
    return AbstractTaskManager::NewTaskController(task);
}

void TutorialMissionsManager::OnTaskComplete(const Task& task) {
    if (!TutorialStatusId::CanRunTutorialMissions()) return;
    // Noted before sending, so that the request is on record by the time its reply can arrive.
    RememberRequest();
    Qelm_Multiuser::Instance().Send(OutputTutorialMissionToCollect({task->idInstance()}));
}

// --- What the server says ---

void TutorialMissionsManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // After a failed request nothing changes here, and the mission stays watched.
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    const auto* done = trama.As<IncomingTutorialMissionToCollect>();
    const auto* collected = trama.As<IncomingTutorialMissionComplete>();
    if (!done && !collected) return;
    // At most one of the two pointers is set, as a message has one type, and the check above rules
    // out neither.
    const std::string& idInstance = done ? done->idInstance : collected->idInstance;
    const auto mission = GameData::tutorialMissionsBag().GetItemById(idInstance);
    if (!mission) {
        Qelm_DebugConsole::ErrorLog("TutorialMissionsManager:ReceiveTrama",
                                    "Task is not in bag, idInstance:" + idInstance,
                                    collected ? "TUTORIAL_MISSION_COMPLETE" : "");
    } else if (done) {
        CommitTaskComplete(mission);
    } else {
        OnCollected();
    }
}

void TutorialMissionsManager::CommitTaskComplete(const Task& mission) {
    CountMission("custom_tutorial_mission_to_collect", *mission);
    if (GameData::tutorialMissionsBag().AreAllTasksToCollect())
        CountMission("custom_tutorial_mission_all_to_collect");
    // Last, because only now has the server confirmed the mission; until then its controller is
    // kept.
    StopWatching(mission->idInstance());
}

// Taking one prize needs nothing more here; it matters only when it was the last one.
void TutorialMissionsManager::OnCollected() {
    if (GameData::tutorialMissionsBag().AreAllTasksComplete())
        CountMission("custom_tutorial_mission_complete_all");
}
