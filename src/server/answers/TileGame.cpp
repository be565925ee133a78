// The tile game: whoever stands on a green tile when the other tiles fall plays on.
#include "data/RecordKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/outside/DropsAndRankings.h"
#include "data/rooms/GameRoomParameters.h"
#include "server/Neighbours.h"
#include "server/WorldServer.h"
#include "server/rooms/Places.h"
#include "server/rooms/RoomContents.h"
#include "server/rooms/WorldAvatar.h"

#include <algorithm>
#include <set>

using services::DataArray;
using services::DataObject;
using State = TilesFloorTileData::State;

namespace {

// A game takes up to eight players. The round number stops rising at LastRound, which is also the
// number of entries in the table of BeginRound. A lone player wins by surviving round
// LastRoundAlone. As his place is 9 minus the round, a fall in round 7 still gives him place 2, so
// first place is left for the win.
constexpr int MostPlayers = 8, LastRound = 8, LastRoundAlone = 7;
constexpr std::int64_t Second = 1000;

// What a player has achieved in this game. Stored with the player.
struct TileGameRecord {
    static constexpr std::string_view Key = "tileGame";
    int matches = 0, won = 0, rating = 0;
};

// The state of one game, kept with its room. Phases run Waiting, Start, Round, Pause, Round and so
// on until Over, which no code here leaves again. Play counts the seconds down and GoOn changes
// the phase.
struct TileGame {
    // The order matters: Play uses the phase as an index into its table of countdown ids. Over has
    // no entry there, so Play must skip such games before the lookup.
    enum class Phase { Waiting, Start, Round, Pause, Over };

    struct Floor {
        // The same id as the object that LayFloor puts into the room, so that messages about tiles
        // name objects that clients have.
        std::string idInstance;
        int x = 0, y = 0;
        State state = State::Idle;
    };

    Phase phase = Phase::Waiting;
    // Play announces this value before lowering it and goes on only below 0, so 20 means 21
    // announcements, from 20 down to 0.
    int secondsLeft = 20;
    std::int64_t next = 0; // when the next second is counted down
    int round = 0;
    // Decided once, when the waiting ends. A game that began with several players keeps the rules
    // for several, even if all but one leave.
    bool isAlone = false;
    // FloorUnder hands out pointers into this vector, so it must not grow while one is in use.
    // Only LayFloor adds to it, before play begins.
    std::vector<Floor> floor;
    std::vector<std::string> standing; // the players who are still in the game
};

} // namespace

template<>
struct Describe<TileGameRecord> {
    static constexpr RecordInfo Info{"TileGameRecord"};
    // Both parameters are deduced, so the same list of names and fields works for a record that is
    // read and for one that is filled.
    static void Keys(auto& key, auto& r) {
        key("matches", r.matches);
        key("won", r.won);
        key("rating", r.rating);
    }
};

namespace {

// --- Coming ---

constexpr int FirstX = 5, FirstY = 6, Side = 10, FloorZ = 1;

// Creates each tile twice under one id: as game state in the floor, and as an object in the room's
// layout for clients to see.
void LayFloor(WorldServer& world, WorldRoom& room) {
    constexpr int TileObject = 510;
    ObjectCatalogItem* row = world.catalogs.objects.GetItem(TileObject);
    if (!row) return;
    RoomLayout& layout = RoomContents::Of(world, room);
    auto& floor = room.Of<TileGame>().floor;
    for (int i = 0; i < Side * Side; ++i) {
        // Goes row by row: i = 37 gives x = 5 + 7 = 12 and y = 6 + 3 = 9.
        floor.push_back({world.NewId(), FirstX + i % Side, FirstY + i / Side});
        layout.Restore({.objCat = row,
                        .idInstance = floor.back().idInstance,
                        .timeStamp = world.now(),
                        .position = Tile(floor.back().x, floor.back().y, FloorZ),
                        .materialInstance = row->materialInstance,
                        .extraProps = row->extraPropsDefault});
    }
}

// Finds a game that still waits for players, or makes a new one.
WorldRoom* FindGame(WorldServer& world, WorldPlayer&) {
    for (const auto& [id, room] : world.rooms()) {
        // The kind of room is tested first, so game state is asked only of tile game rooms. A game
        // past Waiting takes nobody in, which keeps isAlone and the places right.
        if (room->IsTileGameRoom() && room->Of<TileGame>().phase == TileGame::Phase::Waiting &&
            int(room->people.size()) < MostPlayers) {
            return room.get();
        }
    }
    WorldRoom& room = world.AddRoom({.roomType = RoomInformation::TileGameRoom,
                                     .roomIdInstance = world.NewId(),
                                     .typeScene = TypeScene::GameRoom},
                                    false);
    // Done once, where the room is made: BeginWith reads the floor to tell a new player its tiles.
    LayFloor(world, room);
    return &room;
}

// Lists the tiles that are in the given state, in floor order. The array is empty if there are
// none.
DataArray Tell(const TileGame& game, State state) {
    std::vector<TilesFloorTileData> tiles;
    for (const auto& tile : game.floor) {
        if (tile.state == state) tiles.push_back({tile.idInstance, state});
    }
    return ListToTrama(tiles);
}

void BeginWith(WorldServer& world, WorldPlayer& player, WorldRoom& room, DataObject& out) {
    auto& game = room.Of<TileGame>();
    game.standing.push_back(player.userId);
    // Delays the countdown, as the first client listens only after two seconds. Later players don't
    // delay it again.
    if (game.standing.size() == 1) game.next = world.now() + 2 * Second;
    // Counts the players online in the whole world, not in this room: with fewer than two there is
    // nobody to wait for.
    const auto online = std::ranges::count_if(
        world.players(), [](const auto& each) { return each.second->isOnline(); });
    if (online < 2 || int(room.people.size()) >= MostPlayers) {
        // Only ever shortens the wait: 14 seconds become 5, but 3 stay 3.
        game.secondsLeft = std::min(game.secondsLeft, 5);
    }
    Tile cell;
    // Draws cells until one is free. There are 100 cells for a handful of players, so this ends
    // quickly. The player's own present cell doesn't count as occupied.
    do {
        const int place = world.Random(Side * Side);
        // Avatars stand one level above the tiles. For example, place 42 is x = 7, y = 10.
        cell = Tile(FirstX + place % Side, FirstY + place / Side, FloorZ + 1);
    } while (std::ranges::any_of(room.people, [&](WorldPlayer* other) {
        return other != &player && other->Of<WorldAvatar>().cell.EqualTo(cell);
    }));
    WorldAvatar::MoveTo(world, player, cell);
    out.PutObject(
        "gameRoomData",
        DataObject{}
            .PutInt("roomId", RoomInformation::TileGameRoom)
            .PutInt("gameRoomState", 0)
            .PutInt("gameRoomSubState", 0)
            .PutObject("gameRoomParams", DataObject{}.PutArray("tiles", Tell(game, State::Idle))));
}

// --- Playing ---

TileGame::Floor* FloorUnder(TileGame& game, WorldPlayer& player) {
    // Compares only x and y, because the avatar's cell is a level higher than the tile. The result
    // is null for a player who stands beside the floor.
    const Tile& cell = player.Of<WorldAvatar>().cell;
    const auto tile = std::ranges::find_if(
        game.floor, [&](const auto& each) { return each.x == cell.gridx && each.y == cell.gridy; });
    return tile == game.floor.end() ? nullptr : &*tile;
}

// The player gets the silver at once, but sees it a little later: on the prize screen or, if he has
// left the game, in his purse.
void GivePrize(WorldServer& world, const WorldRoom& room, const std::string& userId, int place) {
    // Silver by place, from the first on. Places after the fifth get the last amount: place 7 is
    // cut to 5, index 4, and earns 20.
    static constexpr int Silver[] = {100, 60, 40, 30, 20};
    // The id must belong to a player whom the world knows. Callers take it from the people in the
    // room or from those still standing.
    WorldPlayer& winner = *world.FindPlayer(userId);
    auto& record = winner.Of<TileGameRecord>();
    ++record.matches;
    record.won += place == 1;
    // First place adds 8 to the rating and eighth place adds 1, so a finished match never lowers
    // it.
    record.rating += MostPlayers + 1 - place;
    WorldChanges changes(world, winner);
    changes.Add(UserStatistic::SILVER_COINS, Silver[std::min(place, 5) - 1]);
    // Saved now and not with the delayed message, so the prize doesn't depend on the player still
    // being there in two seconds.
    world.Save(winner);
    // Keeps ids instead of references to the player and the room, as either may be gone when this
    // runs. The changes are copied, and mutable lets the copy be refreshed.
    world.After(2 * Second, [&world, game = room.roomIdInstance, userId, place, changes]() mutable {
        const WorldPlayer* player = world.FindPlayer(userId);
        if (!player) return;
        changes.Add(UserStatistic::SILVER_COINS, 0); // refreshes the total: he may have spent some
        if (!player->room || player->room->roomIdInstance != game) {
            return world.Send(*player, "UserStatisticsInfo",
                              DataObject{}.PutArray("userStatistics", changes.statistics()));
        }
        world.Send(*player, "gameRoomPrize",
                   DataObject{}
                       .PutInt("state", 0)
                       .PutBool("gameRoomWinner", place == 1)
                       .PutInt("position", place)
                       .PutArray("prizeBundleData",
                                 DataArray{}.AddObject(changes.TellPrize(RewardType::SILVER))));
    });
}

// Players who fall together share the lowest of their places, and never get the first. A lone
// player's place depends on the round that he has reached.
void Lose(WorldServer& world, const WorldRoom& room, TileGame& game,
          const std::vector<std::string>& players) {
    // Must be computed before the loop, which shrinks the list. If two of four players fall
    // together, both get place 4. A lone player who falls in round 3 gets 9 - 3 = 6.
    const int place =
        game.isAlone ? MostPlayers + 1 - game.round : std::max(2, int(game.standing.size()));
    for (const std::string& userId : players) {
        std::erase(game.standing, userId);
        GivePrize(world, room, userId, place);
    }
}

// Returns the players for whose tile the test holds. People who are out but still watch in the
// room are passed over. The test gets null for somebody beside the floor and must handle that.
std::vector<std::string> StandingOn(const WorldRoom& room, TileGame& game, auto falls) {
    std::vector<std::string> players;
    for (WorldPlayer* player : room.people) {
        const auto* tile = FloorUnder(game, *player);
        if (std::ranges::count(game.standing, player->userId) && falls(tile)) {
            players.push_back(player->userId);
        }
    }
    return players;
}

// Runs at each step of a round, so a hole takes a player at once instead of at the end. It never
// ends the round itself: even if nobody is left, EndRound settles the game when the countdown is
// over.
void CheckHoles(WorldServer& world, WorldRoom& room, TileGame& game) {
    const auto fallen = StandingOn(
        room, game, [](const TileGame::Floor* tile) { return tile && tile->state == State::Hole; });
    for (const std::string& userId : fallen) {
        world.SendAll(room, "gameRoomTFUserLoose", DataObject{}.PutText("userId", userId));
    }
    if (!fallen.empty()) Lose(world, room, game, fallen);
}

void BeginRound(WorldServer& world, WorldRoom& room, TileGame& game) {
    // The number of green tiles by round. It needs an entry for each round up to LastRound.
    static constexpr int Safe[] = {40, 30, 22, 16, 11, 7, 4, 2};
    game.phase = TileGame::Phase::Round;
    // Several players may survive the eighth round. They then repeat it, with new tiles, until it
    // is decided.
    game.round = std::min(game.round + 1, LastRound);
    // Round 1 starts from 8 seconds and round 5 from 4, where it stays.
    game.secondsLeft = std::max(4, 9 - game.round);
    for (auto& tile : game.floor) {
        tile.state = State::Unsafe;
    }
    // Everybody must move: nobody begins on a green tile, nor on a hole.
    std::set<const TileGame::Floor*> taken;
    // Includes people who are already out. A null from somebody beside the floor does no harm, as
    // it equals no tile's address.
    for (WorldPlayer* player : room.people) {
        taken.insert(FloorUnder(game, *player));
    }
    // Draws again when a tile is already marked or somebody stands on it. This ends because few
    // tiles are needed: round 1 asks for the most, 40 green ones and 2 holes out of 100.
    const auto mark = [&](int count, State state) {
        while (count > 0) {
            auto& tile = game.floor[std::size_t(world.Random(int(game.floor.size())))];
            if (tile.state != State::Unsafe || taken.contains(&tile)) continue;
            tile.state = state;
            --count;
        }
    };
    mark(Safe[game.round - 1], State::Safe);
    mark(2 * game.round, State::Hole);
    world.SendAll(room, "gameRoomTFSafeTiles",
                  DataObject{}
                      .PutArray("tiles", Tell(game, State::Safe))
                      .PutArray("gameRoomTilesHole", Tell(game, State::Hole)));
}

void EndRound(WorldServer& world, WorldRoom& room, TileGame& game) {
    // Stricter than CheckHoles: being beside the floor or on an unmarked tile also counts as a
    // fall.
    const auto fallen = StandingOn(room, game, [](const TileGame::Floor* tile) {
        return !tile || tile->state != State::Safe;
    });
    DataArray ids;
    for (const std::string& userId : fallen) {
        ids.AddText(userId);
    }
    world.SendAll(room, "gameRoomTFLoosers", DataObject{}.PutArray("usersId", ids));
    Lose(world, room, game, fallen);
    // Only after the fallen have been found, since that search reads the states.
    for (auto& tile : game.floor) {
        tile.state = State::Idle;
    }
    // For a lone player this looks at the round alone, so it is also true if he has just fallen in
    // round 7. The check for an empty list below then withholds the prize.
    const bool hasWon = game.isAlone ? game.round >= LastRoundAlone : game.standing.size() == 1;
    if (hasWon && !game.standing.empty()) {
        const std::string winner = game.standing.front();
        world.SendAll(room, "gameRoomWinner", DataObject{}.PutText("userId", winner));
        GivePrize(world, room, winner, 1);
    }
    // With nobody left the game ends without a winner.
    game.phase = hasWon || game.standing.empty() ? TileGame::Phase::Over : TileGame::Phase::Pause;
    game.secondsLeft = 6;
}

// Goes on to the next phase when a countdown has reached 0.
void GoOn(WorldServer& world, WorldRoom& room, TileGame& game) {
    using enum TileGame::Phase;
    switch (game.phase) {
    case Waiting:
        game.phase = Start;
        game.secondsLeft = 3;
        // The number of players is final here, because FindGame offers only waiting games.
        game.isAlone = game.standing.size() < 2;
        break;
    case Start:
    case Pause:
        return BeginRound(world, room, game);
    case Round:
        return EndRound(world, room, game);
    case Over:
        break;
    }
}

void Play(WorldServer& world) {
    for (const auto& [id, room] : world.rooms()) {
        if (!room->IsTileGameRoom()) continue;
        auto& game = room->Of<TileGame>();
        // An empty room stands still: its countdown neither runs nor is announced.
        if (game.phase == TileGame::Phase::Over || room->people.empty()) continue;
        if (game.phase == TileGame::Phase::Round) CheckHoles(world, *room, game);
        if (game.next > world.now()) continue;
        // Counted from now and not from the planned time, so a late step doesn't cause a burst of
        // countdowns.
        game.next = world.now() + Second;
        static constexpr int CountDowns[] = {0, 1, 1000, 1001}; // clients' countdown ids, by phase
        world.SendAll(*room, "gameRoomCountDown",
                      DataObject{}
                          .PutInt("state", 0)
                          .PutInt("secondsLeft", game.secondsLeft)
                          .PutInt("id", CountDowns[int(game.phase)]));
        if (--game.secondsLeft < 0) GoOn(world, *room, game);
    }
}

// Somebody who leaves while still standing gets no place, prize or counted match. His leaving can
// make the last other player the winner at the end of the round.
void Leave(WorldServer&, WorldPlayer& player, WorldRoom& room) {
    if (room.IsTileGameRoom()) std::erase(room.Of<TileGame>().standing, player.userId);
}

// --- The leaderboard ---

// Neighbours have made-up numbers, so that everybody finds somebody to beat.
TileGameRecord RecordOf(WorldPlayer& player) {
    if (!Neighbours::IsOne(player)) return player.Of<TileGameRecord>();
    // At level 20 this gives 20 matches, 5 of them won, and a rating of 60.
    return {.matches = player.level, .won = player.level / 4, .rating = 3 * player.level};
}

UserGameRoomStatistics Row(WorldPlayer& player) {
    const TileGameRecord record = RecordOf(player);
    return {.userId = player.userId,
            .userName = player.userName,
            .gameRoomId = RoomInformation::TileGameRoom,
            .totalMatches = record.matches,
            .gamesWon = record.won,
            .rating = record.rating};
}

// The best players. The one who asks learns his own rating even if he is not among them. He comes
// before others with the same rating: clients add his own row only below better players.
void SendRanking(const WorldRequest& r) {
    constexpr std::size_t Most = 50;
    std::vector<UserGameRoomStatistics> ranking;
    for (const auto& [id, player] : r.world.players()) {
        const UserGameRoomStatistics row = Row(*player);
        // Players without a match are left out, except the one who asks.
        if (row.totalMatches > 0 || player.get() == &r.player) ranking.push_back(row);
    }
    // Compares pairs in descending order: at a rating of 30, (30, true) for the one who asks
    // precedes (30, false). Other ties keep the order of the player list.
    std::ranges::stable_sort(ranking, std::greater(), [&](const UserGameRoomStatistics& row) {
        return std::pair(row.rating, row.userId == r.player.userId);
    });
    if (ranking.size() > Most) ranking.resize(Most);
    r.Answer(DataObject{}
                 .PutInt("gameRoomId", r.in.GetInt("gameRoomId"))
                 .PutObject("myRankingData", ToTrama(Row(r.player)))
                 .PutArray("rankingData", ListToTrama(ranking)));
}

} // namespace

// Initialising this constant does the registering. Each call runs only if the one before it
// returned true.
static const bool registered =
    Places::Add({"miniGameTile", FindGame, BeginWith}) &&
    WorldCommands::Add({{"gameRoomGetRankings", SendRanking, WorldCommand::Light}}) &&
    WorldCommands::Add(WorldHooks{.left = Leave, .step = Play});
