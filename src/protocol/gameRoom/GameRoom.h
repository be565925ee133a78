#pragma once

#include "data/PrizeBundleData.h"
#include "data/outside/DropsAndRankings.h"
#include "data/rooms/GameRoomParameters.h"
#include "protocol/Message.h"

#include <optional>
#include <string>
#include <vector>

// A game room's party game runs on the server; the player only watches and moves.

struct GameRoomId {
    int gameRoomId = 0;
};
struct GameRoomRanking {
    int gameRoomId = 0;
    std::optional<UserGameRoomStatistics> userGameRoomStatistics; // the player's own row
    std::vector<UserGameRoomStatistics> listRankingData;
};
using OutputGameRoomGetRankings = Request<"gameRoomGetRankings", GameRoomId>;
using IncomingGameRoomGetRankings = Reply<"gameRoomGetRankings", GameRoomRanking>;

struct GameRoomCountDown {
    int id = 0; // which countdown it is
    int secondsLeft = 0;
};
using IncomingGameRoomSecondsLeft = Reply<"gameRoomCountDown", GameRoomCountDown>;

struct GameRoomPrizes {
    bool winner = false;
    int position = 0; // the player's final place
    std::vector<PrizeBundleData> listPrizeBundleData;
};
using IncomingGameRoomGivePrizes = Reply<"gameRoomPrize", GameRoomPrizes>;

// --- The tile floor ---

struct GameRoomTiles {
    std::vector<TilesFloorTileData> listTileData;
    std::vector<TilesFloorTileData> listHoleData;
};
using IncomingGameRoomSafeTiles = Reply<"gameRoomTFSafeTiles", GameRoomTiles>;

struct GameRoomLoosers {
    std::vector<std::string> listUsersId;
};
using IncomingGameRoomListLoosers = Reply<"gameRoomTFLoosers", GameRoomLoosers>;

struct GameRoomUser {
    std::string userId;
};
using IncomingGameRoomUserLoose = Reply<"gameRoomTFUserLoose", GameRoomUser>;
using IncomingGameRoomWinner = Reply<"gameRoomWinner", GameRoomUser>;
