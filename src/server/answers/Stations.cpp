// What forest and park hold: trees, bubbles, birds, the temple, and minigames.
#include "data/outside/Stations.h"
#include "data/RecordKeys.h"
#include "server/DailyTask.h"
#include "server/Energy.h"
#include "server/WorldRules.h"
#include "server/WorldServer.h"

#include <algorithm>
#include <map>

using services::DataArray;
using services::DataObject;

namespace {

// Belongs to a player, so his birds fly on when he changes rooms. A flight stays in the list from
// SendBirdOut until EmptyNest hands over its gift.
struct Flights {
    static constexpr std::string_view Key = "flights";
    std::vector<BirdStatus> birds; // birds that are out, or back with a gift
    // The number of the newest flight. It only counts up, so a request that names an earlier
    // flight of the same bird doesn't match a later one.
    int last = 0;
};

// Belongs to the room: a tree that one player has emptied is empty for everybody there.
struct Trees {
    // Maps a tree's id to the time from which it is full again. A tree without an entry is full.
    std::map<int, std::int64_t> emptyUntil;
};

struct Bubbles {
    struct Bubble {
        int spot = 0, idInstance = 0;
        std::int64_t since = 0;
    };
    std::vector<Bubble> floating; // oldest first
    int last = 0;
    // No bubble rises before this time. It starts at 0, so the first step that finds somebody in
    // the forest raises one at once.
    std::int64_t next = 0;
};

struct Fisher {
    // Whether his last bubble gave the component that his daily task asks for. The next bubble then
    // gives a random one.
    bool gotWanted = false;
};

} // namespace

template<>
struct Describe<Flights> {
    static constexpr RecordInfo Info{"Flights"};
    static void Keys(auto& key, auto& r) {
        key("birds", r.birds);
        key("last", r.last);
    }
};

namespace {

// World time counts in milliseconds. The 64-bit type keeps sums with it from overflowing.
constexpr std::int64_t Second = 1000;

const ConfigWithClient& Costs() {
    return WorldRules::Configuration();
}

// --- Trees ---

// Never refused: only a successful answer makes the client show that a tree is empty.
void ShakeTree(const WorldRequest& r) {
    const int tree = r.in.GetInt("treeId");
    auto& emptyUntil = r.room->Of<Trees>().emptyUntil;
    const auto shaken = emptyUntil.find(tree);
    // A tree shaken at 10000 gets the entry 70000 and is full again from exactly that time on.
    const bool isFull = shaken == emptyUntil.end() || shaken->second <= r.world.now();
    const bool gives = isFull && r.player.energy > 0;
    WorldChanges changes(r.world, r.player);
    if (gives) {
        constexpr int Wood = 0;
        // Set only when the tree gives something: a player without energy leaves it full for the
        // others.
        emptyUntil[tree] = r.world.now() + 60 * Second;
        Energy::Spend(r.player, changes, Costs().energyRequiredForComponentCollectionTree);
        changes.Give(ItemType::COMPONENT, Wood, 3);
    }
    r.All(changes.Tell(DataObject{}
                           .PutBool("treeResult", gives)
                           .PutInt("treeId", tree)
                           .PutText("userId", r.player.userId)));
}

// --- Bubbles ---

DataObject Tell(const Bubbles::Bubble& bubble) {
    return DataObject{}
        .PutInt("bubbleId", bubble.spot)
        .PutInt("bubbleIdInstance", bubble.idInstance);
}

void SendBubbles(const WorldRequest& r) {
    DataArray list;
    for (const auto& bubble : r.room->Of<Bubbles>().floating) {
        // An empty list is a valid answer too: it tells the client that nothing floats at the
        // moment.
        list.AddObject(Tell(bubble).PutBool("isInUse", true));
    }
    r.Answer(DataObject{}.PutArray("listBubbles", list));
}

// A new bubble rises every 8 seconds, until each spot has one. Then new bubbles replace those that
// are older than a minute: players who were busy may have missed them.
void LetBubblesRise(WorldServer& world) {
    constexpr int Spots = 8;
    for (const auto& [id, room] : world.rooms()) {
        if (!room->IsForest() || room->people.empty()) continue;
        auto& bubbles = room->Of<Bubbles>();
        if (bubbles.next > world.now()) continue;
        // Set before the check for a full room, so that a room where nothing may be replaced yet
        // also waits 8 seconds for its next look.
        bubbles.next = world.now() + 8 * Second;
        auto& floating = bubbles.floating;
        const bool isFull = floating.size() == Spots;
        // The front is the oldest, so if it is too young, all are. If the first eight rise at
        // seconds 0 to 56, the look at second 64 finds the first one 64 seconds old and replaces
        // it. At exactly 60 seconds it would still stay.
        if (isFull && floating.front().since + 60 * Second >= world.now()) continue;
        Bubbles::Bubble bubble{.idInstance = ++bubbles.last, .since = world.now()};
        if (isFull) {
            // The new bubble takes over the spot of the oldest, which must be read before that one
            // is erased.
            bubble.spot = floating.front().spot;
            floating.erase(floating.begin());
        } else {
            // Draws again while the spot is taken. This ends because fewer than 8 bubbles float
            // here, each on its own spot, so at least one is free.
            do {
                bubble.spot = world.Random(Spots);
            } while (std::ranges::count(floating, bubble.spot, &Bubbles::Bubble::spot));
        }
        // Adding at the end keeps the list sorted by age, which the look at the front relies on.
        floating.push_back(bubble);
        world.SendAll(*room, "ShowBubble", Tell(bubble));
    }
}

// Components that recipes need most come more often.
int AnyComponent(WorldServer& world) {
    // Of 16 entries, 6, 9 and 10 have three each and so a chance of 3 in 16; the other seven have
    // 1 in 16. Component 0 is missing: it comes from trees.
    static constexpr int Chances[] = {1, 2, 3, 4, 5, 6, 6, 6, 7, 8, 9, 9, 9, 10, 10, 10};
    return Chances[world.Random(int(std::size(Chances)))];
}

void PopBubble(const WorldRequest& r) {
    auto& floating = r.room->Of<Bubbles>().floating;
    const int spot = r.in.GetInt("bubbleId"), idInstance = r.in.GetInt("bubbleIdInstance");
    const auto bubble = std::ranges::find_if(floating, [&](const auto& each) {
        // The spot alone isn't enough: the bubble that the player saw there may have been replaced
        // by a newer one with another number.
        return each.spot == spot && each.idInstance == idInstance;
    });
    if (bubble == floating.end() || r.player.energy <= 0) return r.Refuse();
    // Must come before the erase, after which `bubble` no longer points to this bubble.
    const DataObject told = Tell(*bubble);
    floating.erase(bubble);
    auto& fisher = r.player.Of<Fisher>();
    const auto wanted = DailyTask::WantedComponent(r.player);
    // While a component is wanted, this alternates: wanted, random, wanted. Without a wish it
    // falls back to false, so the first bubble after a new task gives what the task asks for.
    fisher.gotWanted = wanted && !fisher.gotWanted;
    WorldChanges changes(r.world, r.player);
    Energy::Spend(r.player, changes, Costs().energyRequiredForComponentCollectionRiver);
    // `gotWanted` is true only if `wanted` holds a value, so the dereference always has one to
    // read.
    changes.Give(ItemType::COMPONENT, fisher.gotWanted ? *wanted : AnyComponent(r.world), 3);
    r.All(changes.Tell(told).PutText("userId", r.player.userId));
}

// --- Birds ---

BirdStatus* FindFlight(const WorldRequest& r) {
    auto& birds = r.player.Of<Flights>().birds;
    const auto flight = std::ranges::find(birds, r.in.GetInt("birdId"), &BirdStatus::idBird);
    // Points into the player's list, so it holds only until a flight is added or erased. There is
    // at most one match, because SendBirdOut adds no second flight for the same bird.
    return flight == birds.end() ? nullptr : &*flight;
}

DataObject Tell(const WorldRequest& r, BirdStatus flight) {
    // Works on a copy, so the stored flight keeps only its fixed end. With 70000 as the end, 20000
    // are left at 50000, and at 75000 it is 0 instead of -5000.
    flight.timeStampLeft = std::max<std::int64_t>(0, flight.timeStampEnd - r.world.now());
    return DataObject{}.PutObject("birdStatus", ToTrama(flight));
}

void SendBird(const WorldRequest& r) {
    const BirdStatus* flight = FindFlight(r);
    r.Answer(flight ? Tell(r, *flight) : DataObject{});
}

void SendBirdOut(const WorldRequest& r) {
    const int bird = r.in.GetInt("birdId");
    WorldChanges changes(r.world, r.player);
    // If the bird is out, or its gift still waits, sends the same flight again at no cost.
    if (const BirdStatus* flight = FindFlight(r)) return r.Answer(changes.Tell(Tell(r, *flight)));
    // Here the client gets an answer without `birdStatus` instead of a refusal.
    if (bird < 1 || bird > 3 || r.player.energy <= 0) return r.Answer(changes.Tell());
    auto& flights = r.player.Of<Flights>();
    flights.birds.push_back({.idInstance = ++flights.last,
                             .userId = r.player.userId,
                             .roomIdInstance = r.player.room ? r.player.room->roomIdInstance : "",
                             .idBird = bird,
                             .happiness = r.in.GetInt("birdHappiness"),
                             .velocity = r.in.GetInt("birdVelocity"),
                             .strength = r.in.GetInt("birdStrength"),
                             .timeStamp = r.world.now(),
                             .timeStampEnd = r.world.now() + 60 * Second});
    Energy::Spend(r.player, changes, Costs().energyRequiredForComponentCollectionBird);
    r.Answer(changes.Tell(Tell(r, flights.birds.back())));
}

// Gives `kinds` different components, `pieces` of each.
void GiveComponents(const WorldRequest& r, WorldChanges& changes, int kinds, int first,
                    int pieces) {
    std::vector<int> components;
    // Ends only if `kinds` is at most 11 - `first`, the number of different components that can be
    // drawn. The callers ask for 2 out of 1 to 10 and for 4 out of 0 to 10.
    while (int(components.size()) < kinds) {
        const int component = first + r.world.Random(11 - first);
        if (std::ranges::count(components, component)) continue;
        components.push_back(component);
        changes.Give(ItemType::COMPONENT, component, pieces);
    }
}

void EmptyNest(const WorldRequest& r) {
    const BirdStatus* flight = FindFlight(r);
    // The number must fit as well as the bird, so a repeated request can't take the gift of the
    // next flight. Nor is there a gift before the flight's end.
    if (!flight || flight->idInstance != r.in.GetInt("idInstance") ||
        flight->timeStampEnd > r.world.now()) {
        return r.Refuse();
    }
    // Copies what the answer needs while `flight` still points to a flight; the erase below ends
    // that.
    const DataObject told = DataObject{}
                                .PutInt("birdId", flight->idBird)
                                .PutInt("idInstance", flight->idInstance)
                                .PutText("userId", r.player.userId);
    auto& birds = r.player.Of<Flights>().birds;
    // Turns the pointer back into a position: for the second bird in the list the difference is 1.
    birds.erase(birds.begin() + (flight - birds.data()));
    WorldChanges changes(r.world, r.player);
    GiveComponents(r, changes, 2, 1, 3);
    r.Answer(changes.Tell(told));
}

// --- Others ---

void MoveEyes(const WorldRequest& r) {
    const int eyes = r.in.GetInt("templeEyesStatus");
    // Dropped without an answer, which fits the Silent flag of this command.
    if (eyes < 0 || eyes > 3) return;
    r.All(DataObject{}.PutInt("templeEyesStatus", eyes).PutText("userId", r.player.userId));
}

void PlayMiniGame(const WorldRequest& r) {
    const ConfigWithClient& c = Costs();
    // The client's `gameId` is the index here, from 0 to 5, so the order of these entries must not
    // change.
    const int costs[] = {
        c.energyRequiredForMinigameTheForest,    c.energyRequiredForMinigameWatermill,
        c.energyRequiredForMinigameSecretTemple, c.energyRequiredForMinigameBirdWhisperer,
        c.energyRequiredForMinigameTreeOfLife,   c.energyRequiredForMinigameLakeFishing};
    const int game = r.in.GetInt("gameId");
    // The range is tested first, so that `costs` is never read outside its bounds. Unlike trees,
    // bubbles and birds, a minigame needs its whole cost in energy.
    if (game < 0 || game >= int(std::size(costs)) || r.player.energy < costs[game]) {
        return r.Refuse();
    }
    WorldChanges changes(r.world, r.player);
    changes.Add(UserStatistic::ENERGY, -costs[game]);
    // Four different components, 12 of each from a cost of 30 on, otherwise 8: 48 or 32 pieces in
    // all.
    GiveComponents(r, changes, 4, 0, costs[game] >= 30 ? 12 : 8);
    r.Answer(changes.Tell(DataObject{}.PutInt("gameId", game)));
}

} // namespace

static const bool registered =
    WorldCommands::Add({
        {"TreeComponentCollection", ShakeTree, WorldCommand::InRoom},
        {"GetBubbleStatus", SendBubbles, WorldCommand::InRoom | WorldCommand::Light},
        {"BubbleComponentCollection", PopBubble, WorldCommand::InRoom},
        {"BirdGetStatus", SendBird, WorldCommand::Light},
        {"BirdFlyOut", SendBirdOut},
        {"BirdCollectReward", EmptyNest},
        {"templeEyesStatus", MoveEyes,
         WorldCommand::InRoom | WorldCommand::Light | WorldCommand::Silent},
        {"MiniGameComplete", PlayMiniGame},
    }) &&
    WorldCommands::Add(WorldHooks{.step = LetBubblesRise});
