#pragma once

#include "data/PrizeBundleData.h"
#include "data/bags/TaskBagItem.h"
#include "data/players/OnboardingStatus.h"
#include "protocol/Message.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The player's tasks and tutorial missions, each named by its instance. A refusal by the server is
// ignored: the task stays as it is.
struct TaskInstance {
    std::string idInstance;
};

struct CompletedTask : PrizeBundleData {
    std::string idInstance;
    int taskRewardIndex = 0;

    void Apply() const;
};
using OutputTasksComplete = Request<"TaskComplete", TaskInstance>;
using IncomingTaskComplete = Reply<"TaskComplete", CompletedTask>;

struct ExchangedTask {
    std::string idInstance;                   // the old task
    std::shared_ptr<TaskBagItem> taskBagItem; // the new one
    std::shared_ptr<TaskBagItem> oldTask;     // set by Apply; null: the bag didn't have it

    void Apply();
};
using OutputTasksRellorable = Request<"TaskRellorable", TaskInstance>;
using IncomingTaskRellorable = Reply<"TaskRellorable", ExchangedTask>;

// The task may be exchanged again.
struct ExchangeableTask : TaskInstance {
    void Apply() const;
};
using IncomingTaskResetRellorable = Reply<"TaskResetRellorable", ExchangeableTask>;

struct EnergyReset {
    std::int64_t timeToResetTime = 0; // milliseconds from now
};
using IncomingSetTimeReset = Reply<"SetTimeReset", EnergyReset>;

// A mission's steps are done: its prize waits.
struct MissionToCollect : TaskInstance {
    void Apply() const;
};
using OutputTutorialMissionToCollect = Request<"TutorialMissionToCollect", TaskInstance>;
using IncomingTutorialMissionToCollect = Reply<"TutorialMissionToCollect", MissionToCollect>;

struct CollectedMission {
    std::string idInstance;
    OnboardingStatus::TUTORIAL_STATUS tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::NONE;
    PrizeBundleData prizeBundleData;

    void Apply() const;
};
using OutputTutorialMissionComplete = Request<"TutorialMissionComplete", TaskInstance>;
using IncomingTutorialMissionComplete = Reply<"TutorialMissionComplete", CollectedMission>;
