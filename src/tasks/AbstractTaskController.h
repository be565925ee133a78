#pragma once

#include "data/bags/TaskBagItem.h"
#include "data/catalogs/TaskType.h"
#include "engine/core/Callback.h"

#include <memory>

struct RoomObjectData;

// Watches one of the player's tasks, or tutorial missions, for as long as it lives, and reports
// whenever he has done it. The server then decides whether to accept that.
class AbstractTaskController : public engine::Trackable {
public:
    using Task = std::shared_ptr<TaskBagItem>;
    using Report = engine::Callback<void(const Task&)>;

    // Null for kinds of tasks that can't be done here.
    static std::unique_ptr<AbstractTaskController> GetFactory(Task task, Report report);

    virtual ~AbstractTaskController() = default;

    const Task& taskBagItem() const { return _task; }
    TaskType taskType() const { return TypeOf(*_task->objCat); }

    // Whether the player does the task by painting with this item, or by placing this object.
    virtual bool IsValidToCompleteTask(int /*idItem*/) const { return false; }
    virtual bool IsValidToCompleteTask(const RoomObjectData&) const { return false; }

protected:
    AbstractTaskController(Task task, Report report)
        : _task(std::move(task)), _report(std::move(report)) {}

    // Call it last: the receiver may delete this watcher.
    void TaskComplete() {
        const Task task = _task;
        const Report report = _report;
        report(task);
    }

private:
    Task _task;
    Report _report;
};
