#pragma once

#include "protocol/tasks/Tasks.h"
#include "tasks/AbstractTaskManager.h"

// The day's tasks. In rooms they are watched, and the server is asked to confirm what has been
// done; everywhere the bag follows what it says, and whoever shows tasks hears of it.
class TaskManager final : public AbstractTaskManager {
public:
    enum class TaskUpdate { MAY_BE_EXCHANGED, COMPLETE, ADDED, REMOVED };
    // The last is the place of an added task in the bag.
    inline static engine::Event<const std::shared_ptr<TaskBagItem>&, TaskUpdate, int> OnTaskUpdate;

    // Whether what the player has just done also does one of his tasks; then a prize follows. To be
    // asked before the server has confirmed it.
    bool CanThisBagItemIdCompleteACurrentTask(int idItem, TaskType type) const;
    bool CanAddingThisItemCompleteACurrentTask(const RoomObjectData& roomObjectData) const;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnTaskComplete(const Task& task) override;

private:
    void CreateTaskList();
    bool IsWatchingToday() const; // false: the bag has tasks of another day
    engine::Routine WatchAll();
    void CommitTaskComplete(const std::string& idInstance);
    void CommitTaskRellorable(const ExchangedTask& exchanged);
    void ResetRellorable(const std::string& idInstance);

    engine::RoutineHandle _creating;
};
