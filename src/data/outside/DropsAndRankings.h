#pragma once

#include "data/Record.h"

#include <cstdint>
#include <string>

// A drop that lies in a room. The event, the kind and the time together identify it.
struct DropSystemDropInstanceData {
    int idEventItem = 0;
    int idItem = 0; // the drop's kind within the event
    std::string namePrefab;
    std::string position; // the drop point in the room
    int energy = 0;       // the cost of collecting it
    std::int64_t timestamp = 0;

    bool operator==(const DropSystemDropInstanceData&) const = default;
};
RECORD(DropSystemDropInstanceData);

// A row of an event's ranking.
struct DropSystemRankingData {
    std::string userId;
    std::string userName;
    int amount = 0;
    int index = 0; // its position in the list on screen
};
RECORD(DropSystemRankingData);

// The player's total in one ranking.
struct DropSystemUserStatsData {
    std::string dropEventName;
    int amount = 0;
};
RECORD(DropSystemUserStatsData);

// A row of a game room's ranking.
struct UserGameRoomStatistics {
    std::string userId;
    std::string userName;
    int gameRoomId = 0;
    int totalMatches = 0;
    int gamesWon = 0;
    int rating = 0;
};
RECORD(UserGameRoomStatistics);
