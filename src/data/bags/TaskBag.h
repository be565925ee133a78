#pragma once

#include "data/bags/BagItems.h"
#include "data/bags/ItemBag.h"

// The player's tasks, or the tutorial missions. No push reaches it: the task list and the missions'
// screen change the flags of its entries as the server confirms.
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
