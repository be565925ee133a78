/*
 * Brings the server's decisions about tasks and tutorial missions into the player's bags. The
 * readers turn a reply into a record, and the record's Apply finds the entry by its instance and
 * changes it in place. An instance that the bag doesn't have is passed over silently. A reply that
 * lacks a usable task or prize is not delivered, so the bags stay as they were.
 */
#include "protocol/tasks/Tasks.h"

#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/players/UserInformation.h"
#include "protocol/Reading.h"

using services::DataObject;
using services::GameServerEvent;

template<>
struct Describe<TaskInstance> {
    static constexpr RecordInfo Info{"TaskInstance"};
    static void Keys(auto& key, auto& r) { key("idInstance", r.idInstance); }
};
DEFINE_RECORD(TaskInstance);

// The type adds no fields, so it borrows TaskInstance's keys and name, as MissionToCollect does
// below. Once it gets a field of its own, it needs its own Describe, or the field won't be read.
template<>
struct Describe<ExchangeableTask> : Describe<TaskInstance> {};
DEFINE_RECORD(ExchangeableTask);

template<>
struct Describe<MissionToCollect> : Describe<TaskInstance> {};
DEFINE_RECORD(MissionToCollect);

template<>
struct Describe<CompletedTask> {
    static constexpr RecordInfo Info{"IncomingTaskComplete"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("rewardIndex", r.taskRewardIndex);
        key("userStatistics", r.listUserStatisticInformation);
    }
};
DEFINE_RECORD(CompletedTask);

template<>
struct Describe<EnergyReset> {
    static constexpr RecordInfo Info{"IncomingSetTimeReset"};
    static void Keys(auto& key, auto& r) { key("timeReset", r.timeToResetTime); }
};
DEFINE_RECORD(EnergyReset);

// --- Changes to the bags ---

void CompletedTask::Apply() const {
    if (const auto task = GameData::taskBag().GetItemById(idInstance)) task->complete = true;
}

void ExchangedTask::Apply() {
    // Looked up before the exchange, while the bag still holds the old task under this id. It is
    // kept in the record, so whoever gets the reply afterwards can still see what was replaced;
    // this is why Apply isn't const here.
    oldTask = GameData::taskBag().GetItemById(idInstance);
    // Without an old task there is nothing to exchange, and the new one isn't put into the bag
    // either.
    if (oldTask) GameData::taskBag().Exchange(oldTask, taskBagItem);
}

void ExchangeableTask::Apply() const {
    if (const auto task = GameData::taskBag().GetItemById(idInstance)) task->rellorable = true;
}

void MissionToCollect::Apply() const {
    const auto mission = GameData::tutorialMissionsBag().GetItemById(idInstance);
    if (mission) mission->taskToCollect = true;
}

void CollectedMission::Apply() const {
    // The tutorial's progress is set before the mission is looked up, so it advances even if the
    // bag doesn't have the mission.
    GameData::userInformation().onboardingStatus.tutorialStatus = tutorialStatus;
    const auto mission = GameData::tutorialMissionsBag().GetItemById(idInstance);
    if (!mission) return;
    mission->complete = true;
    // Ends the waiting state that MissionToCollect::Apply began: a mission goes from
    // `taskToCollect` to `complete`, and is not left with both set.
    mission->taskToCollect = false;
}

// --- Reading the replies ---

// If the new task cannot be read, the old one stays.
static void OnTaskRellorable(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingTaskRellorable, Rule::Drop>(in)) return;
    const DataObject* task = in.GetObject("task");
    auto item = task ? TaskBagItemFromTrama(*task) : nullptr;
    // ExchangedTask::Apply hands `taskBagItem` to the bag without checking it, so a null must be
    // stopped here.
    if (!item)
        return Qelm_DebugConsole::ErrorLog("SmartfoxManager:OnTaskRellorable", "task == null");
    Deliver(IncomingTaskRellorable({in.GetText("idInstance"), std::move(item)}));
}

// Only the first of several prizes is given.
static void OnTutorialMissionComplete(const GameServerEvent& event) {
    const DataObject& in = *event.params;
    if (!Succeeded<IncomingTutorialMissionComplete, Rule::Drop>(in)) return;
    auto prizes = ListFromTrama<PrizeBundleData>(in.GetArray("prizeBundleData"));
    // With no prize nothing is delivered: neither the mission nor the tutorial's status changes.
    // The check also makes front() below valid.
    if (prizes.empty()) return;
    // The status is a plain cast from the server's number, so the values of TUTORIAL_STATUS must
    // stay equal to the server's.
    Deliver(IncomingTutorialMissionComplete(
        {in.GetText("idInstance"),
         static_cast<OnboardingStatus::TUTORIAL_STATUS>(in.GetInt("tutorialStatus")),
         std::move(prizes.front())}));
}

static const bool registeredTasks = Commands::Add({
    {.name = "TaskComplete", .read = Read<IncomingTaskComplete, Rule::Drop>},
    {.name = "TaskRellorable", .read = OnTaskRellorable},
    {.name = "TaskResetRellorable", .read = Read<IncomingTaskResetRellorable, Rule::Drop>},
    {.name = "SetTimeReset", .read = Read<IncomingSetTimeReset, Rule::None>},
    {.name = "TutorialMissionToCollect",
     .read = Read<IncomingTutorialMissionToCollect, Rule::Drop>},
    {.name = "TutorialMissionComplete", .read = OnTutorialMissionComplete},
});
