#pragma once

#include <string>

class TaskBagItem;
enum class TaskType : int;

// How a task or a tutorial mission is shown to the player.
struct TaskFactory {
    static std::string GetDescriptionFromTaskId(const TaskBagItem& task);

    // The key of its picture; empty for none.
    static std::string GetTaskIcon(const TaskBagItem& task);
    static std::string GetTaskIcon(int iconType, int parameterId);

    // How long after the player's action the prize appears, so that what he did is seen first.
    static float GetTimeToOpenPanel(TaskType type); // seconds
    // The rest of that time, never less than 0.
    static float GetTimeToOpenPanelWithCurrentDelay(TaskType type, float secondsPassed);
};
