#pragma once

#include "protocol/tasks/Tasks.h"
#include "tasks/AbstractTaskManager.h"

// The day's tasks. In rooms it watches them, and asks the server to confirm what has been done.
// Everywhere it raises OnTaskUpdate when the server has changed one.
class TaskManager final : public AbstractTaskManager {
public:
    enum class TaskUpdate { MAY_BE_EXCHANGED, COMPLETE, ADDED, REMOVED };
    // The number is the index of an added task in the bag.
    inline static engine::Event<const std::shared_ptr<TaskBagItem>&, TaskUpdate, int> OnTaskUpdate;

    // Whether the player's last action also completes one of his tasks, so that a prize follows.
    // Ask before the server has confirmed it.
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
