#pragma once

#include "data/bags/ItemBag.h"
#include "data/bags/TaskBagItem.h"

// The player's tasks, or the tutorial missions. What the server says of one changes its entry
// (protocol/tasks/Tasks.h).
class TaskBag : public TypedBag<TaskBagItem> {
public:
    TaskBag() : TypedBag(ItemType::TASK, "TaskBag") {}

    bool AreAllTasksComplete() const; // also when there is none
    bool AreAllTasksToCollect() const;
    std::shared_ptr<TaskBagItem> GetItemByTaskId(int idTask) const; // by the kind of task

    // The new task takes the old one's place; nothing happens when the old one is gone.
    void Exchange(const std::shared_ptr<TaskBagItem>& oldTask,
                  std::shared_ptr<TaskBagItem> newTask);
};
