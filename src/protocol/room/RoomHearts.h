#pragma once

#include "protocol/Message.h"

#include <string>

// The hearts that visitors give a room. A refused one is told nowhere.
struct HeartToGive {
    bool flagIncreaseRoomHearts = true;
};
using OutputRoomHeartModify = Request<"RoomHeartModify", HeartToGive>;

struct RoomHearts {
    std::string userId; // who gave or took
    int roomHearts = 0;
    bool flagIncreaseRoomHearts = false;
};
using IncomingRoomHeartModify = Reply<"RoomHeartModify", RoomHearts>;

struct HeartStatus {
    std::string userId;
    int roomHeartsStatus = 0; // 1 the player may give one, 2 has given one
};
using OutputRoomHeartMyStatus = Request<"RoomHeartMyStatus">;
using IncomingRoomHeartMyStatus = Reply<"RoomHeartMyStatus", HeartStatus>;
