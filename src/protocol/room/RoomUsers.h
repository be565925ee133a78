#pragma once

#include "data/avatars/AvatarData.h"
#include "protocol/Message.h"

#include <string>

// Users who enter or leave the room, or sit down in it.

struct EnteredUser {
    AvatarData avatarData;
};
using IncomingUserEnterRoom = Reply<"UserEnterRoom", EnteredUser>;

struct LeftUser {
    std::string idUser;
};
using OutputUserLeaveRoom = Request<"UserLeaveRoom", LeftUser>;
using IncomingUserLeaveRoom = Reply<"UserLeaveRoom", LeftUser>;

struct TakenSeat {
    std::string idUser;
    std::string idInstance; // the seat
    int orientation = 0;
};
using OutputUserSeat = Request<"UserSeatAction", TakenSeat>;
using IncomingUserSeat = Reply<"UserSeatAction", TakenSeat>;

// The room's grid as the server sees it, for a view that developers use.
struct MatrixState {
    std::string matrixState; // rows of tile types: "0,0,1;0,2,1"
};
using IncomingMatrixState = Reply<"MatrixState", MatrixState>;
