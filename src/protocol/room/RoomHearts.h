#pragma once

#include "protocol/Message.h"

#include <string>

// The hearts that visitors give a room. When the server refuses a heart, its reply is dropped, and
// the request fails as if nobody had answered (SharedWait.h).
struct HeartToGive {
    bool flagIncreaseRoomHearts = true;
};
using OutputRoomHeartModify = Request<"RoomHeartModify", HeartToGive>;

struct RoomHearts {
    std::string userId; // the visitor who gave a heart or took it back
    int roomHearts = 0;
    bool flagIncreaseRoomHearts = false;
};
using IncomingRoomHeartModify = Reply<"RoomHeartModify", RoomHearts>;

struct HeartStatus {
    std::string userId;
    int roomHeartsStatus = 0; // 1: the player may give a heart; 2: he has given one
};
using OutputRoomHeartMyStatus = Request<"RoomHeartMyStatus">;
using IncomingRoomHeartMyStatus = Reply<"RoomHeartMyStatus", HeartStatus>;
