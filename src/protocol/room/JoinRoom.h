#pragma once

#include "data/avatars/AvatarData.h"
#include "data/rooms/GameRoomParameters.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "protocol/Message.h"

#include <memory>
#include <string>
#include <vector>

// Enters a room. All room requests go there from then on.
struct RoomToJoin {
    std::string roomIdInstance;
    int roomType = 0;
    int typeScene = 0;
};
using OutputJoinRoomRequest = Request<"JoinRoomRequest", RoomToJoin>;

// Everything that the scene is built from. A room that cannot be read is never delivered.
struct JoinedRoom {
    RoomData roomData;
    std::vector<RoomObjectData> listObjects;
    std::vector<AvatarData> listAvatars;
    std::vector<SeatUnit> listSeatUnit;
    std::string userId; // the room's owner
    int roomHearts = 0;
    std::shared_ptr<GameRoomParameters> gameRoomParameters; // null outside game rooms
};
using IncomingJoinRoom = Reply<"JoinRoom", JoinedRoom>;
