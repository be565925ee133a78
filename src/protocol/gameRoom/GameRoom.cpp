/*
 * Reads what the game server reports about a game room: the rankings, the countdown, the prizes,
 * and the state of the tile floor with its losers and winner. The Describe records tie the fields
 * to their keys, and Read<> uses them to build the replies. Only the list of losers needs a
 * handler of its own. The table at the end connects the commands with these readers.
 */
#include "protocol/gameRoom/GameRoom.h"

#include "protocol/Reading.h"

template<>
struct Describe<GameRoomId> {
    static constexpr RecordInfo Info{"OutputGameRoomGetRankings"};
    static void Keys(auto& key, auto& r) { key("gameRoomId", r.gameRoomId); }
};
DEFINE_RECORD(GameRoomId);

template<>
struct Describe<GameRoomRanking> {
    static constexpr RecordInfo Info{"IncomingGameRoomGetRankings"};
    static void Keys(auto& key, auto& r) {
        key("gameRoomId", r.gameRoomId);
        // The player's own row has a separate key, so it does not depend on a place in the list.
        key.Leniently("myRankingData", r.userGameRoomStatistics);
        key.Leniently("rankingData", r.listRankingData);
    }
};
DEFINE_RECORD(GameRoomRanking);

template<>
struct Describe<GameRoomCountDown> {
    static constexpr RecordInfo Info{"IncomingGameRoomSecondsLeft"};
    static void Keys(auto& key, auto& r) {
        key("secondsLeft", r.secondsLeft);
        key("id", r.id);
    }
};
DEFINE_RECORD(GameRoomCountDown);

template<>
struct Describe<GameRoomPrizes> {
    static constexpr RecordInfo Info{"IncomingGameRoomGivePrizes"};
    static void Keys(auto& key, auto& r) {
        // As a key, "gameRoomWinner" holds a flag for this player. The command of the same name
        // carries a user's id instead.
        key("gameRoomWinner", r.winner);
        key("position", r.position);
        key.Leniently("prizeBundleData", r.listPrizeBundleData);
    }
};
DEFINE_RECORD(GameRoomPrizes);

template<>
struct Describe<GameRoomTiles> {
    static constexpr RecordInfo Info{"IncomingGameRoomSafeTiles"};
    static void Keys(auto& key, auto& r) {
        key.Leniently("tiles", r.listTileData);
        key.Leniently("gameRoomTilesHole", r.listHoleData);
    }
};
DEFINE_RECORD(GameRoomTiles);

template<>
struct Describe<GameRoomUser> {
    // Shared by two replies, the one for a user who loses and the one for the winner; only the
    // command tells them apart.
    static constexpr RecordInfo Info{"GameRoomUser"};
    static void Keys(auto& key, auto& r) { key("userId", r.userId); }
};
DEFINE_RECORD(GameRoomUser);

// The ids come as a list whose values are texts, not as a text array.
static void OnGameRoomTFLoosers(const services::GameServerEvent& event) {
    const services::DataArray& users = event.params->GetArray("usersId");
    GameRoomLoosers loosers;
    // Keeps the server's order and any duplicates. An empty list still delivers a reply, with no
    // ids in it.
    for (std::size_t i = 0; i < users.size(); ++i) {
        loosers.listUsersId.push_back(users.GetText(i));
    }
    Deliver(IncomingGameRoomListLoosers(std::move(loosers)));
}

// The rankings are the one thing here that the player requests, so only that entry is awaited and
// has a reply for a refusal. The other six arrive unasked.
static const bool registeredGameRoom = Commands::Add({
    {.name = "gameRoomGetRankings",
     .read = Read<IncomingGameRoomGetRankings, Rule::None>,
     .awaited = true,
     .refuse = Refuse<IncomingGameRoomGetRankings>,
     .refused = Command::Refused::Unanswered},
    {.name = "gameRoomCountDown", .read = Read<IncomingGameRoomSecondsLeft, Rule::Drop>},
    {.name = "gameRoomPrize", .read = Read<IncomingGameRoomGivePrizes, Rule::Drop>},
    {.name = "gameRoomTFSafeTiles", .read = Read<IncomingGameRoomSafeTiles, Rule::None>},
    {.name = "gameRoomTFLoosers", .read = OnGameRoomTFLoosers},
    {.name = "gameRoomTFUserLoose", .read = Read<IncomingGameRoomUserLoose, Rule::None>},
    {.name = "gameRoomWinner", .read = Read<IncomingGameRoomWinner, Rule::None>},
});
