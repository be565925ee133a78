// Each player has three tasks a day.
#include "data/RecordKeys.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TaskType.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "server/DailyTask.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataArray;
using services::DataObject;

namespace {

struct Task {
    int idItem = 0; // a TaskType
    std::string idInstance;
    // Its meaning depends on the kind of task: for FindComponent it is the component to find. It
    // stays 0 if the catalog row has no parameters.
    int parameterId = 0;
    // An exchange clears `rellorable` for the new task, and AllowExchange sets it again while the
    // task is open.
    bool complete = false, rellorable = true;
    std::int64_t timeStamp = 0; // only newer items count for the task
};

struct DailyTasks {
    static constexpr std::string_view Key = "dailyTasks";
    // -1 means that the player has never had tasks, which TasksOf uses to give him his very first
    // one.
    std::int64_t day = -1;
    std::vector<Task> tasks;
};

// Whether the player's client must still be told that he may exchange tasks.
struct Untold {
    bool mayExchange = false;
};

} // namespace

template<>
struct Describe<Task> {
    static constexpr RecordInfo Info{"Task"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.idItem);
        key("idInstance", r.idInstance);
        key("parameterId", r.parameterId);
        key("complete", r.complete);
        key("rellorable", r.rellorable);
        key("timeStamp", r.timeStamp);
    }
};
template<>
struct Describe<DailyTasks> {
    static constexpr RecordInfo Info{"DailyTasks"};
    static void Keys(auto& key, auto& r) {
        key("day", r.day);
        key("tasks", r.tasks);
    }
};

namespace {

template<class Row>
bool CanBuyOne(WorldServer& world, WorldPlayer& player, const AbstractCatalog<Row>& catalog,
               RewardType kind) {
    const int unlocked = WorldRules::UnlockedLevel(world.catalogs, kind, player.level);
    // It only matters whether such a row exists: active, unlocked at his level, within his purse
    // and not yet his.
    return catalog.Find([&](const Row& row) {
        return row.activeInCatalog && row.level <= unlocked &&
               row.GetCurrentPrice() <= player.Purse(row.currencyType) &&
               !player.Owns(Row::Kind, row.idItem);
    }) != nullptr;
}

// Tasks to use something new are only given to a player who could buy such a thing right now.
// Other tasks have no condition here.
bool CanDo(WorldServer& world, WorldPlayer& player, TaskType type) {
    switch (type) {
    case TaskType::UseNewColor:
        return CanBuyOne(world, player, world.catalogs.colors, RewardType::COLOR_LEVEL);
    case TaskType::UseNewPattern:
        return CanBuyOne(world, player, world.catalogs.textures, RewardType::TEXTURE_LEVEL);
    case TaskType::UseNewSticker:
        return CanBuyOne(world, player, world.catalogs.stickers, RewardType::STICKER_LEVEL);
    default:
        return true;
    }
}

Task MakeTask(WorldServer& world, WorldPlayer& player, const std::vector<Task>& others) {
    std::vector<const TaskCatalogItem*> rows;
    for (const TaskCatalogItem* row : world.catalogs.tasks.rows()) {
        // Compares the kind of task, not the instance, so the tasks of a day all differ in kind.
        // Exchange passes the old task along too, so its replacement is of another kind.
        const bool isThere = std::ranges::count(others, row->idItem, &Task::idItem) > 0;
        if (row->activeInCatalog && !row->isTutorialMission && !isThere &&
            CanDo(world, player, TypeOf(*row))) {
            rows.push_back(row);
        }
    }
    // Needs at least one row to be left. For an exchange, which rules out three kinds, the catalog
    // must offer a fourth that the player can do.
    const TaskCatalogItem& row = *rows.at(std::size_t(world.Random(int(rows.size()))));
    Task task{.idItem = row.idItem, .idInstance = world.NewId(), .timeStamp = world.now()};
    if (row.parameters && !row.parameters->empty()) {
        task.parameterId =
            row.parameters->at(std::size_t(world.Random(int(row.parameters->size()))));
    }
    return task;
}

// Makes new tasks when the player first asks for them on a new day; until then the old ones stay.
DailyTasks& TasksOf(WorldServer& world, WorldPlayer& player) {
    auto& daily = player.Of<DailyTasks>();
    if (daily.day == world.day()) return daily;
    // Must be read before the next line overwrites the day.
    const bool isFirst = daily.day < 0;
    // Drops all old tasks, finished or not.
    daily = {.day = world.day()};
    if (isFirst) { // his very first task: to place a chair
        constexpr int Chairs = 6;
        daily.tasks.push_back({.idItem = int(TaskType::PlaceOfKind),
                               .idInstance = world.NewId(),
                               .parameterId = Chairs,
                               .timeStamp = world.now()});
    }
    // Adds two tasks on the very first day and three on others. Each call sees the tasks made so
    // far, so none comes twice.
    while (daily.tasks.size() < 3) {
        daily.tasks.push_back(MakeTask(world, player, daily.tasks));
    }
    return daily;
}

void SendTasks(const WorldRequest& r) {
    // A copy, so that reversing it leaves the stored order alone.
    std::vector<Task> tasks = TasksOf(r.world, r.player).tasks;
    std::ranges::reverse(tasks); // the client reverses the list again
    r.Answer(DataObject{}.PutArray("tasks", ListToTrama(tasks)));
}

Task* FindOpen(const WorldRequest& r) {
    // Doesn't go through TasksOf, so a task from yesterday can still be completed or exchanged
    // until the client asks for new ones.
    auto& tasks = r.player.Of<DailyTasks>().tasks;
    const auto task = std::ranges::find(tasks, r.in.GetText("idInstance"), &Task::idInstance);
    return task == tasks.end() || task->complete ? nullptr : &*task;
}

// The client may report a task again before it gets the answer: that is refused, and nobody
// notices.
void Complete(const WorldRequest& r) {
    Task* task = FindOpen(r);
    if (!task) return r.Refuse();
    task->complete = true;
    const TaskCatalogItem* row = r.world.catalogs.tasks.GetItem(task->idItem);
    // Limited to 0 to 2, also when the catalog no longer has the task. The reward is then 150, 300
    // or 450 silver coins: a star type of 1 gives 300.
    const int size = row ? std::clamp(row->rewardStarType, 0, 2) : 0;
    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::SILVER_COINS, 150 * (size + 1));
    r.Answer(changes.Tell(
        DataObject{}.PutText("idInstance", task->idInstance).PutInt("rewardIndex", size)));
}

void Exchange(const WorldRequest& r) {
    Task* task = FindOpen(r);
    if (!task || !task->rellorable) return r.Refuse();
    // The client knows the old task by this id, and the next line overwrites it.
    const std::string before = task->idInstance;
    *task = MakeTask(r.world, r.player, r.player.Of<DailyTasks>().tasks);
    // MakeTask leaves this true. Cleared here, it allows no second exchange before AllowExchange
    // has run.
    task->rellorable = false;
    r.Answer(DataObject{}.PutText("idInstance", before).PutObject("task", ToTrama(*task)));
}

// Waits until the player is in a room: elsewhere his client doesn't listen for this.
void TellExchangeable(WorldServer& world, WorldPlayer& player) {
    // The room is tested first, so the flag survives while the player is elsewhere. Once he is in
    // a room, reading it also clears it, and he is told only once.
    if (!player.room || !std::exchange(player.Of<Untold>().mayExchange, false)) return;
    for (const Task& task : player.Of<DailyTasks>().tasks) {
        if (task.complete || !task.rellorable) continue;
        world.Send(player, "TaskResetRellorable",
                   DataObject{}.PutInt("state", 0).PutText("idInstance", task.idInstance));
    }
}

void AllowExchange(WorldServer& world) {
    for (const auto& [id, player] : world.players()) {
        for (Task& task : player->Of<DailyTasks>().tasks) {
            if (task.complete || task.rellorable) continue;
            task.rellorable = true;
            // Someone who is offline needs no message: his client asks for the whole list, with
            // `rellorable` in it, when it starts.
            player->Of<Untold>().mayExchange = player->isOnline();
            world.Save(*player);
        }
        // Called for everybody, also for those whose flag is still set from an earlier hour. It
        // returns at once if there is nothing to tell.
        TellExchangeable(world, *player);
    }
}

void Joined(WorldServer& world, WorldPlayer& player, WorldRoom&) {
    if (!player.Of<Untold>().mayExchange) return;
    // Keeps the id instead of a reference, because the player may be gone when the two seconds are
    // over; FindPlayer then finds nobody.
    world.After(2000, [&world, id = player.userId] {
        if (WorldPlayer* waiting = world.FindPlayer(id)) TellExchangeable(world, *waiting);
    });
}

} // namespace

std::optional<int> DailyTask::WantedComponent(WorldPlayer& player) {
    // Only reads the tasks that are there and makes no new ones. If several match, the first open
    // one counts; if none does, PopBubble gives a random component.
    for (const Task& task : player.Of<DailyTasks>().tasks) {
        if (task.idItem == int(TaskType::FindComponent) && !task.complete) return task.parameterId;
    }
    return std::nullopt;
}

static const bool registered =
    WorldCommands::Add({
        {"GetBagTasks", SendTasks, WorldCommand::AtStart},
        {"TaskComplete", Complete},
        {"TaskRellorable", Exchange},
    }) &&
    WorldCommands::Add(WorldHooks{.joined = Joined, .hour = AllowExchange});
