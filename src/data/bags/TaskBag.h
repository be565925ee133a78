#pragma once

#include "data/bags/ItemBag.h"
#include "data/bags/TaskBagItem.h"

// The player's tasks, or the tutorial missions. The replies in protocol/tasks/Tasks.h change the
// entries.
class TaskBag : public TypedBag<TaskBagItem> {
public:
    TaskBag() : TypedBag(ItemType::TASK, "TaskBag") {}

    bool AreAllTasksComplete() const; // true if there are no tasks
    bool AreAllTasksToCollect() const;
    std::shared_ptr<TaskBagItem> GetItemByTaskId(int idTask) const; // idTask: a TaskType

    // The new task takes the old one's place; nothing happens when the old one is gone.
    void Exchange(const std::shared_ptr<TaskBagItem>& oldTask,
                  std::shared_ptr<TaskBagItem> newTask);
};
