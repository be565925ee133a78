#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Component.h"
#include "tasks/AbstractTaskController.h"

#include <string_view>
#include <vector>

// Keeps a watcher for each of the player's open tasks, or of the tutorial's missions, while he is
// in a room. Only the server can confirm what has been done: a derived class asks it in
// OnTaskComplete, and stops watching the task when it agrees.
class AbstractTaskManager : public engine::Component, public IReceiveTrama {
public:
    // The watcher of the first open task of that kind; null when there is none.
    AbstractTaskController* GetTaskControllerByTaskType(TaskType type) const;

    // Seconds since any manager last asked the server to confirm a task. The prize waits for a
    // moment after that, so that the player first sees what he did.
    static float GetDeltaTimeFromTramaReward();

protected:
    using Task = AbstractTaskController::Task;

    virtual void OnTaskComplete(const Task& task) = 0; // called each time the player does it
    // Override it for kinds of tasks that no other manager has.
    virtual std::unique_ptr<AbstractTaskController> NewTaskController(const Task& task);

    void Watch(const Task& task);
    void StopWatching(std::string_view idInstance);
    void StopWatching() { _listTaskController.clear(); }

    const std::vector<std::unique_ptr<AbstractTaskController>>& controllers() const {
        return _listTaskController;
    }
    void RememberRequest();

private:
    std::vector<std::unique_ptr<AbstractTaskController>> _listTaskController;
    inline static double _timeStartSendReward = 0;
};
