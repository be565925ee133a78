#pragma once

#include "data/rooms/RoomInformation.h"
#include "protocol/Message.h"

#include <optional>
#include <string>
#include <vector>

// The kinds of room lists.
enum class RoomsSearchType { MINE, NEIGHBOURS, PUBLIC, OF_USER, ALL };

struct RoomSearch {
    RoomsSearchType typeSearch = RoomsSearchType::MINE;
    std::string userName; // for OF_USER: the owner of the rooms
};
// Several lists may be requested at once: each answer belongs to the request for its kind.
using OutputChooseAreaGetMyRooms = Request<"ChooseAreaGetRooms", RoomSearch>;

struct FoundRooms {
    RoomsSearchType searchType = RoomsSearchType::MINE;
    std::vector<RoomInformation> listRoomInformation;
};
using IncomingChooseAreaGetRooms = Reply<"ChooseAreaGetRooms", FoundRooms>;

// Whether the player may have another room: an IncomingGeneralTrama with state 0 says yes.
using OutputCanAddRoom = Request<"CanAddNewRoom">;

struct NewRoom {
    int typeRoom = RoomInformation::NewBigRoom;
    std::string roomName;
    int typeScene = TypeScene::PrivateRoom;
    bool controlAmount = true;
};
using OutputUserAddNewRoom = Request<"AddNewRoom", NewRoom>;

struct AddedRoom {
    std::optional<RoomInformation> roomInformation;
};
using IncomingUserAddNewRoom = Reply<"AddNewRoom", AddedRoom>;
