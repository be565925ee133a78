/*
 * Keeps the watchers in step with the task bag and the server. WatchAll fills the list when the
 * component starts or when a bag with other tasks arrives. A watcher's report becomes a request to
 * the server, and only the reply, handled in ReceiveTrama, removes or replaces that watcher.
 * Listeners then hear of the change through OnTaskUpdate.
 */
#include "tasks/TaskManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/players/UserInformation.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/tasks/Tasks.h"
#include "rooms/scene/CurrentRoom.h"
#include "tutorials/TutorialStatusId.h"

#include <algorithm>

ENGINE_COMPONENT(TaskManager);

// Logs a miss under the caller's name and returns null, so callers must check the result before
// they go on.
static std::shared_ptr<TaskBagItem> FindTask(const std::string& idInstance, const char* caller) {
    auto task = GameData::taskBag().GetItemById(idInstance);
    if (!task) {
        Qelm_DebugConsole::ErrorLog(caller, "Task is not in bag, idInstance:" + idInstance,
                                    "userId:" + GameData::userInformation().userId);
    }
    return task;
}

static void Count(const char* event, const TaskBagItem& task) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event, {{"idItem", task.objCat->idItem}});
}

void TaskManager::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, {IncomingTaskComplete::Id, IncomingTaskRellorable::Id,
                                               IncomingTaskResetRellorable::Id,
                                               IncomingGetBagTasks::Id, IncomingSetTimeReset::Id});
    CreateTaskList();
}

void TaskManager::CreateTaskList() {
    // Outside a room nothing is watched, but messages from the server are still handled.
    if (!CurrentRoom::Instance()) return;
    StopWatching();
    // A routine that still waits for the bag would otherwise add its watchers as well, and each
    // open task would be watched twice.
    StopRoutine(_creating);
    _creating = StartRoutine(WatchAll());
}

engine::Routine TaskManager::WatchAll() {
    co_await engine::EndOfFrame();
    // Until the bag is ready the list stays empty, so lookups find no task to complete.
    co_await engine::Until([] { return GameData::taskBag().ready; });
    const TaskBag& bag = GameData::taskBag();
    for (int i = 0; i < bag.GetAmountItems(); ++i) {
        const auto task = bag.GetItemByIndex(i);
        if (!task->complete) Watch(task);
    }
}

// --- Has it been done? ---

bool TaskManager::CanThisBagItemIdCompleteACurrentTask(int idItem, TaskType type) const {
    // The kind is known here, so one watcher is asked: the first open one, or none, in which case
    // the answer is false.
    const auto* controller = GetTaskControllerByTaskType(type);
    return TutorialStatusId::CanRunTaskMissions() && controller &&
           controller->IsValidToCompleteTask(idItem);
}

bool TaskManager::CanAddingThisItemCompleteACurrentTask(const RoomObjectData& object) const {
    // A placed object doesn't tell which kind of task it serves, so the watchers are asked in turn
    // until one accepts it.
    return TutorialStatusId::CanRunTaskMissions() &&
           std::ranges::any_of(controllers(), [&object](const auto& each) {
               return each->IsValidToCompleteTask(object);
           });
}

// The task stays watched until the server confirms it: the player may have to do it again.
void TaskManager::OnTaskComplete(const Task& task) {
    // A report made while task missions can't run is dropped, not kept for later.
    if (!TutorialStatusId::CanRunTaskMissions()) return;
    // The prize screen works out its wait from this moment, so it is noted as the request goes
    // out.
    RememberRequest();
    Qelm_Multiuser::Instance().Send(OutputTasksComplete({task->idInstance()}));
}

// --- What the server says ---

void TaskManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* complete = trama.As<IncomingTaskComplete>()) {
        CommitTaskComplete(complete->idInstance);
    } else if (const auto* exchanged = trama.As<IncomingTaskRellorable>()) {
        CommitTaskRellorable(*exchanged);
    } else if (const auto* reset = trama.As<IncomingTaskResetRellorable>()) {
        ResetRellorable(reset->idInstance);
    } else if (trama.As<IncomingGetBagTasks>()) {
        if (!IsWatchingToday()) CreateTaskList();
    } else if (trama.As<IncomingSetTimeReset>() && GameData::taskBag().ready) {
        // Asks again only if a bag has arrived before. The answer comes back as
        // IncomingGetBagTasks and is handled in the branch above.
        Qelm_Multiuser::Instance().Send(OutputGetBagTasks()); // a new day may have begun
    }
}

// One watched task that is still in the bag is enough for true. With no watchers at all the result
// is false, so the next bag starts the watching afresh.
bool TaskManager::IsWatchingToday() const {
    return std::ranges::any_of(controllers(), [](const auto& each) {
        return GameData::taskBag().GetItemById(each->taskBagItem()->idInstance()) != nullptr;
    });
}

void TaskManager::CommitTaskComplete(const std::string& idInstance) {
    const auto task = FindTask(idInstance, "TaskManager:CommitTaskComplete");
    if (!task) return;
    // The watcher goes before the event is raised, so a listener that looks for open tasks no
    // longer finds this one.
    StopWatching(idInstance);
    Count("custom_task_complete", *task);
    if (GameData::taskBag().AreAllTasksComplete())
        Qelm_AnalyticsManager::Instance().CustomEvent("custom_task_completeAll");
    OnTaskUpdate.Invoke(task, TaskUpdate::COMPLETE, 0);
}

void TaskManager::CommitTaskRellorable(const ExchangedTask& exchanged) {
    const auto task =
        FindTask(exchanged.taskBagItem->idInstance(), "TaskManager:CommitTaskRellorable");
    // Both tasks are needed: listeners get the old one as REMOVED and the new one as ADDED.
    if (!task || !exchanged.oldTask) return;
    // Two ids are in play: exchanged.idInstance selects the watcher to drop, while the id of
    // taskBagItem finds the task to watch instead.
    StopWatching(exchanged.idInstance);
    if (CurrentRoom::Instance()) Watch(task);
    OnTaskUpdate.Invoke(exchanged.oldTask, TaskUpdate::REMOVED, 0);
    OnTaskUpdate.Invoke(task, TaskUpdate::ADDED,
                        GameData::taskBag().GetIndexByItemId(task->idInstance()));
    Count("custom_task_rellorable", *exchanged.taskBagItem);
}

void TaskManager::ResetRellorable(const std::string& idInstance) {
    const auto task = FindTask(idInstance, "TaskManager:ResetRellorable");
    if (!task) return;
    // No watcher changes here, since the task itself stays the same.
    OnTaskUpdate.Invoke(task, TaskUpdate::MAY_BE_EXCHANGED, 0);
}
