// Things that players find outside, chests all year and others in their season. Traders exchange
// the seasonal ones for objects.
#include "data/RecordKeys.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/outside/DropsAndRankings.h"
#include "server/Seasons.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>

using services::DataArray;
using services::DataObject;

namespace {

// One player's tally for one event. Count looks it up by name, so a changed namePrefab begins a
// new tally.
struct Collected {
    std::string name; // the event's namePrefab
    int amount = 0;
    std::int64_t last = 0; // when he last found one; in a new season, `amount` starts anew
};

// Belongs to a player. It holds at most one entry for each name, since Count searches before it
// inserts.
struct Collection {
    static constexpr std::string_view Key = "collection";
    std::vector<Collected> events;
};

// Belongs to a room. LetFall relies on the order of `lying` to find the oldest drop and the newest
// timestamp. An event without an entry in `next` reads as 0 and is therefore due at once.
struct Drops {
    std::vector<DropSystemDropInstanceData> lying; // oldest first
    std::map<int, std::int64_t> next;              // when each event's next drop falls
};

} // namespace

template<>
struct Describe<Collected> {
    static constexpr RecordInfo Info{"Collected"};
    static void Keys(auto& key, auto& r) {
        key("name", r.name);
        key("amount", r.amount);
        key("last", r.last);
    }
};
template<>
struct Describe<Collection> {
    static constexpr RecordInfo Info{"Collection"};
    static void Keys(auto& key, auto& r) { key("events", r.events); }
};

namespace {

// Chests run on every date; any other event must be in the list of the season at `date`.
bool Runs(int event, std::int64_t date) {
    return event == int(SeasonalEventId::CHESTS) ||
           std::ranges::count(SeasonAt(date), SeasonalEventId(event)) > 0;
}

// Draws a row by its percentage; if the rows add up to less than 100, the last one gets the rest.
template<class Row>
const Row* Choose(WorldServer& world, const std::vector<Row>& rows) {
    // With rows of 50, 30 and 20, a draw of 60 leaves 10 after the first row and -20 after the
    // second, so the second is chosen.
    int chance = world.Random(100);
    for (const Row& row : rows) {
        if ((chance -= row.percentage) < 0) return &row;
    }
    // Null means that there are no rows; callers must check for it.
    return rows.empty() ? nullptr : &rows.back();
}

// --- Lying about ---

void Remove(WorldServer& world, WorldRoom& room, const DropSystemDropInstanceData& drop) {
    world.SendAll(room, "dropItemRemove", DataObject{}.PutObject("dropItem", ToTrama(drop)));
    std::erase(room.Of<Drops>().lying, drop);
}

// Adds one drop of the event to the room. Adds none if the event has its full number and may not
// replace, if it has no kinds of drops, or if every place is taken.
void LetFall(WorldServer& world, WorldRoom& room, const DropSystemEventCatalogItem& event,
             const DropSystemValidRoom& rules) {
    auto& lying = room.Of<Drops>().lying;
    std::vector<DropSystemDropInstanceData> ofEvent;
    // Copies keep the order of `lying`, so the front is the event's oldest drop. They also let
    // Remove erase from `lying` while it still uses the drop passed to it.
    std::ranges::copy_if(lying, std::back_inserter(ofEvent),
                         [&](const auto& drop) { return drop.idEventItem == event.idItem; });
    // With too few players for the event, half as many drops lie about.
    const bool isLonely = int(room.people.size()) < rules.minUsersInRoom;
    // Half is rounded up: 5 becomes 3, and 1 stays 1, so a lonely room still gets a drop.
    const int amount = rules.simultaneousAmountDrops, most = isLonely ? (amount + 1) / 2 : amount;
    if (int(ofEvent.size()) >= most) {
        // The check for an empty list matters when the limit is 0: then there is nothing to
        // replace, and front() would be undefined.
        if (!rules.replaceSimultaneousDrop || ofEvent.empty()) return;
        Remove(world, room, ofEvent.front());
    }
    // The old drop is removed before this, so its place counts as free below.
    const DropSystemDropItemData* kind = Choose(world, event.dropItems);
    if (!kind) return;
    std::vector<std::string> free;
    // Both ends are included: 1 to 3 gives the prefix with 1, 2 and 3. The drops of all events are
    // compared, so that two events with the same places don't put drops on top of each other.
    for (int i = rules.firstIndex; i <= rules.lastIndex; ++i) {
        std::string place = kind->prefix + std::to_string(i);
        if (!std::ranges::count(lying, place, &DropSystemDropInstanceData::position)) {
            free.push_back(std::move(place));
        }
    }
    if (free.empty()) return;
    // Collect recognizes a drop by its timestamp and ids, so drops that lie about together need
    // different timestamps. If the newest has 5000 and it is still 5000, this one gets 5001.
    const DropSystemDropInstanceData drop{
        .idEventItem = event.idItem,
        .idItem = kind->idItem,
        .namePrefab = kind->namePrefab,
        .position = free[std::size_t(world.Random(int(free.size())))],
        .energy = kind->energy,
        .timestamp =
            lying.empty() ? world.now() : std::max(world.now(), lying.back().timestamp + 1)};
    lying.push_back(drop);
    world.SendAll(room, "dropItemAdd", DataObject{}.PutObject("dropItem", ToTrama(drop)));
}

std::int64_t TimeToNext(WorldServer& world, const DropSystemValidRoom& rules) {
    // The draw runs from -1000 to 1000, so `share` is plus or minus the percentage as a fraction.
    // An interval of 60000 with 20 percent gives 48000 to 72000.
    const float share = rules.randomPercentageInterval * (world.Random(2001) - 1000) / 1e5f;
    return std::max<std::int64_t>(1000, std::int64_t(rules.intervalMilliseconds * (1 + share)));
}

// Runs as the step hook. Each event has its own due time in each room, so one event's drops don't
// delay another's.
void KeepFalling(WorldServer& world) {
    for (const auto& [id, room] : world.rooms()) {
        // The due times of an empty room stay as they are. This is how the time without players
        // shows up as missed drops later.
        if (!room->IsOutside() || room->people.empty()) continue;
        for (const DropSystemEventCatalogItem* event : world.catalogs.drops.rows()) {
            // Both the room's type and its scene must match; the first matching entry sets the
            // rules.
            const auto rules = std::ranges::find_if(event->validRooms, [&](const auto& valid) {
                return valid.roomType == room->roomType && valid.typeScene == room->typeScene;
            });
            if (rules == event->validRooms.end() || !Runs(event->idItem, world.date())) continue;
            auto& due = room->Of<Drops>().next[event->idItem];
            if (due > world.now()) continue;
            // Must be worked out before `due` is overwritten. With an interval of 60000 and a drop
            // due 150000 ago, 2 were missed and the loop below runs three times, once for the due
            // drop itself. The lower bound of 1000 also prevents a division by zero.
            const std::int64_t missed =
                (world.now() - due) / std::max(1000, rules->intervalMilliseconds);
            // Counts from now and not from the old due time, or the same missed drops would be
            // made up for again in the next step.
            due = world.now() + TimeToNext(world, *rules);
            // Makes up for the drops that were due while the room was empty.
            for (int i = 0; i <= missed && i < rules->simultaneousAmountDrops; ++i) {
                LetFall(world, *room, *event, *rules);
            }
        }
    }
}

void SendDrops(const WorldRequest& r) {
    r.Answer(DataObject{}.PutArray("dropSystemStatus", ListToTrama(r.room->Of<Drops>().lying)));
}

// --- Finding ---

bool IsOfThisSeason(const WorldServer& world, const Collected& collected) {
    // Shorter than the gap between two yearly seasons, so last year's tally doesn't count. Each
    // find renews `last`, so a tally of chests goes on until none was found for 60 days.
    return std::abs(world.date() - collected.last) < 60 * WorldRules::Day;
}

// Counts one find and returns the new amount. Each call counts, so call it once per find.
int Count(WorldServer& world, WorldPlayer& player, const std::string& name) {
    auto& events = player.Of<Collection>().events;
    auto event = std::ranges::find(events, name, &Collected::name);
    if (event == events.end()) event = events.insert(events.end(), {.name = name});
    // Must come before `last` is renewed, since the check reads the date of the previous find.
    if (!IsOfThisSeason(world, *event)) event->amount = 0;
    event->last = world.date();
    return ++event->amount;
}

void Collect(const WorldRequest& r) {
    const DataObject* named = r.in.GetObject("dropItem");
    if (!named) return r.Refuse();
    // What the client sent serves only to find the drop. Energy, prefab and prize come from the
    // server's own drop and the catalog.
    const auto wanted = ReadRecord<DropSystemDropInstanceData>(*named);
    auto& lying = r.room->Of<Drops>().lying;
    const auto found = std::ranges::find_if(lying, [&](const DropSystemDropInstanceData& drop) {
        return drop.timestamp == wanted.timestamp && drop.idEventItem == wanted.idEventItem &&
               drop.idItem == wanted.idItem;
    });
    // The drop may be gone because another player was faster or because LetFall replaced it.
    if (found == lying.end() || r.player.energy < found->energy) return r.Refuse();
    // A copy, because erasing invalidates `found` and the drop is still needed for the prize and
    // the message.
    const DropSystemDropInstanceData drop = *found;
    lying.erase(found);

    // LetFall took the id from a row of this catalog, so the result is used without a check for
    // null.
    const DropSystemEventCatalogItem& event = *r.world.catalogs.drops.GetItem(drop.idEventItem);
    const auto kind =
        std::ranges::find(event.dropItems, drop.idItem, &DropSystemDropItemData::idItem);
    // Without a prize the find still costs energy and still counts; the message then says
    // NO_PRIZE.
    const PrizeStructData* prize =
        kind == event.dropItems.end() ? nullptr : Choose(r.world, kind->listPrizeStructData);
    WorldChanges changes(r.world, r.player);
    if (prize && prize->amountCoins > 0) { // coins first: clients show the first number
        changes.AddCoins(prize->currencyType, prize->amountCoins);
    }
    changes.Add(UserStatistic::ENERGY, -drop.energy);
    if (prize) changes.Give(prize->structItemData);
    // Carries the whole drop, so no "dropItemRemove" is sent for it. Count raises the tally while
    // the message is being built.
    r.All(changes.Tell(
        DataObject{}
            .PutText("userId", r.player.userId)
            .PutObject("dropItem", ToTrama(drop))
            .PutText("rankingName", event.namePrefab)
            .PutInt("rankingAmount", Count(r.world, r.player, event.namePrefab))
            .PutInt("taskRewardType", int(prize ? prize->taskRewardType : RewardType::NO_PRIZE))
            .PutInt("packIndex", 0)));
}

void SendCounters(const WorldRequest& r) {
    DataArray counters;
    for (const Collected& event : r.player.Of<Collection>().events) {
        // An outdated tally is left out here but not reset; Count does that at the next find.
        if (event.amount > 0 && IsOfThisSeason(r.world, event)) {
            counters.AddObject(ToTrama(DropSystemUserStatsData{event.name, event.amount}));
        }
    }
    r.Answer(DataObject{}.PutArray("rankingStats", counters));
}

void SendRanking(const WorldRequest& r) {
    constexpr std::size_t Most = 50;
    const int id = r.in.GetInt("seasonalEventId");
    // For an unknown id this is null, and the answer is an empty ranking rather than a refusal.
    const auto* event = r.world.catalogs.drops.GetItem(id);
    std::vector<DropSystemRankingData> ranking;
    for (const auto& [userId, player] : r.world.players()) {
        for (const Collected& each : player->Of<Collection>().events) {
            if (event && each.name == event->namePrefab && IsOfThisSeason(r.world, each)) {
                ranking.push_back({userId, player->userName, each.amount});
            }
        }
    }
    // Highest amount first. Players with equal amounts keep the order in which the loop met them.
    std::ranges::stable_sort(ranking, std::greater(), &DropSystemRankingData::amount);
    if (ranking.size() > Most) ranking.resize(Most);
    r.Answer(
        DataObject{}.PutInt("seasonalEventId", id).PutArray("rankingData", ListToTrama(ranking)));
}

// --- The traders ---

// Gives objects of the season, first those that the player lacks.
void GiveOfSeason(const WorldRequest& r, WorldChanges& changes, int event, int count) {
    // The catalog tag that marks the objects of each event. An event that isn't listed gives
    // nothing, so a new season with a trader needs a row here.
    static constexpr std::pair<SeasonalEventId, int> Tags[] = {
        {SeasonalEventId::HALLOWEEN_CANDY, 41},
        {SeasonalEventId::CHRISTMAS_SANTA, 42},
        {SeasonalEventId::SAN_VALENTIN_NPC, 43},
        {SeasonalEventId::EASTER_NPC, 44}};
    const auto* tag =
        std::ranges::find(Tags, SeasonalEventId(event), &std::pair<SeasonalEventId, int>::first);
    if (tag == std::end(Tags)) return;
    std::vector<int> lacking, owned;
    for (const ObjectCatalogItem* row : r.world.catalogs.objects.rows()) {
        if (!row->HasTag(tag->second)) continue;
        (r.player.Owns(ItemType::OBJECT, row->idItem) ? owned : lacking).push_back(row->idItem);
    }
    for (; count > 0; --count) {
        // Chosen anew in each round. With a count of 3 and two lacking objects, the player gets
        // both of these and then a random one that he owns.
        std::vector<int>& from = lacking.empty() ? owned : lacking;
        if (from.empty()) return;
        const int at = r.world.Random(int(from.size()));
        changes.Give(ItemType::OBJECT, from[std::size_t(at)]);
        // Keeps a lacking object from being given twice in one trade; owned ones may repeat.
        if (&from == &lacking) from.erase(from.begin() + at);
    }
}

void Trade(const WorldRequest& r) {
    const int id = r.in.GetInt("seasonalEventId"), station = r.in.GetInt("stationId");
    const DataObject told = DataObject{}.PutInt("seasonalEventId", id).PutInt("stationId", station);
    const auto* event = r.world.catalogs.drops.GetItem(id);
    // Who is outside when the season ends sees the trader until he leaves, and may still trade.
    const std::int64_t now = r.world.date();
    // The order matters: `event` is tested before it is used, and `station` must be in range
    // before it serves as an index below.
    const bool isThere = event && id != int(SeasonalEventId::CHESTS) &&
                         (Runs(id, now) || Runs(id, now - WorldRules::Day)) && station >= 0 &&
                         station < int(event->npcTradingItems.size());
    if (!isThere) return r.Refuse();
    const std::vector<StructItemData>& price = event->npcTradingItems[std::size_t(station)];
    const auto has = [&](const StructItemData& item) { return r.player.Has(item); };
    // The whole price is checked before anything is taken, so a refused trade costs nothing.
    if (!std::ranges::all_of(price, has)) return r.Refuse();
    for (const StructItemData& item : price) {
        r.player.Take(item);
    }
    WorldChanges changes(r.world, r.player);
    // The first station gives one object, the others three.
    GiveOfSeason(r, changes, id, station == 0 ? 1 : 3);
    r.Answer(changes.Tell(DataObject(told)
                              .PutInt("taskRewardType", int(RewardType::OBJECTS))
                              .PutInt("packIndex", 0)
                              .PutArray("itemsToRemove", ListToTrama(price))));
}

} // namespace

// Initializing this variable registers the commands and the hook when the program starts.
// SendDrops and Collect use r.room without a check and are registered with InRoom.
static const bool registered =
    WorldCommands::Add({
        {"dropSystemStatus", SendDrops, WorldCommand::InRoom | WorldCommand::Light},
        {"dropItemCollect", Collect, WorldCommand::InRoom},
        {"GetRankingStats", SendCounters, WorldCommand::Light | WorldCommand::AtStart},
        {"dropSystemGetRankings", SendRanking, WorldCommand::Light},
        {"dropSystemNpcReward", Trade, WorldCommand::InRoom},
    }) &&
    WorldCommands::Add(WorldHooks{.step = KeepFalling});
