#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Component.h"
#include "tasks/AbstractTaskController.h"

#include <string_view>
#include <vector>

// Keeps a watcher for each of the player's open tasks, or of the tutorial's missions, while he is
// in a room. What has been done is the server's to confirm: derive, ask it in OnTaskComplete, and
// let go of the task when it agrees.
class AbstractTaskManager : public engine::Component, public IReceiveTrama {
public:
    // Of the first open task of that kind; null when there is none.
    AbstractTaskController* GetTaskControllerByTaskType(TaskType type) const;

    // Seconds since the server was last asked to confirm, by whichever manager: prizes wait until
    // the player has seen what he did.
    static float GetDeltaTimeFromTramaReward();

protected:
    using Task = AbstractTaskController::Task;

    virtual void OnTaskComplete(const Task& task) = 0; // every time that it has been done
    // Kinds of tasks that only some know.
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
