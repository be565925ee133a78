/*
 * Keeps the list of watchers, finds them by kind and drops them by instance. Each new watcher
 * reports to OnTaskComplete, which the derived class supplies.
 */
#include "tasks/AbstractTaskManager.h"

#include "engine/core/World.h"

#include <algorithm>

AbstractTaskController* AbstractTaskManager::GetTaskControllerByTaskType(TaskType type) const {
    // A complete task is passed over even while its watcher is still listed, so a later open one
    // of that kind can be found.
    const auto found = std::ranges::find_if(_listTaskController, [type](const auto& each) {
        return each->taskType() == type && !each->taskBagItem()->complete;
    });
    return found == _listTaskController.end() ? nullptr : found->get();
}

float AbstractTaskManager::GetDeltaTimeFromTramaReward() {
    return static_cast<float>(engine::World::Current().time() - _timeStartSendReward);
}

void AbstractTaskManager::RememberRequest() {
    _timeStartSendReward = world().time();
}

std::unique_ptr<AbstractTaskController> AbstractTaskManager::NewTaskController(const Task& task) {
    return AbstractTaskController::GetFactory(task, {this, &AbstractTaskManager::OnTaskComplete});
}

void AbstractTaskManager::Watch(const Task& task) {
    // Kinds that can't be done here yield null and get no entry, so the list holds no null
    // pointers.
    if (auto controller = NewTaskController(task))
        _listTaskController.push_back(std::move(controller));
}

void AbstractTaskManager::StopWatching(std::string_view idInstance) {
    std::erase_if(_listTaskController, [idInstance](const auto& each) {
        return each->taskBagItem()->idInstance() == idInstance;
    });
}
