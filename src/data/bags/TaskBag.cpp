/*
 * Answers questions about the tasks by scanning the bag's items from the start, and swaps one task
 * for another in place.
 */
#include "data/bags/TaskBag.h"

#include <algorithm>

static const TaskBagItem& Task(const std::shared_ptr<AbstractBagItem>& item) {
    return static_cast<const TaskBagItem&>(*item);
}

bool TaskBag::AreAllTasksComplete() const {
    return std::ranges::all_of(items(), [](const auto& item) { return Task(item).complete; });
}

// Like AreAllTasksComplete, this is true for an empty bag.
bool TaskBag::AreAllTasksToCollect() const {
    return std::ranges::all_of(items(), [](const auto& item) { return Task(item).taskToCollect; });
}

std::shared_ptr<TaskBagItem> TaskBag::GetItemByTaskId(int idTask) const {
    const auto found = std::ranges::find_if(
        items(), [&](const auto& item) { return item->getObjCat()->idItem == idTask; });
    return found == items().end() ? nullptr : Cast(*found);
}

void TaskBag::Exchange(const std::shared_ptr<TaskBagItem>& oldTask,
                       std::shared_ptr<TaskBagItem> newTask) {
    // The index must be read before the removal, while the old task can still be found. In A B C,
    // replacing B reads 1, and the new task goes in at 1 between A and C.
    const int position = GetIndexByItemId(oldTask->idInstance());
    if (position < 0) return;
    RemoveItem(oldTask);
    AddItem(std::move(newTask), position);
}
