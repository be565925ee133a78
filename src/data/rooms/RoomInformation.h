#pragma once

#include "data/Record.h"

#include <string>
#include <string_view>

// The kinds of rooms: values of `typeScene`.
struct TypeScene {
    static constexpr int PublicRoom = 0;
    static constexpr int PrivateRoom = 1;
    static constexpr int Outside = 2;
    static constexpr int GameRoom = 3;

    // The name shown for an outside area: "Forest_0" is Forest, "Forest_3" is Forest - 3. Other
    // names stay as they are.
    static std::string GetRoomName(std::string_view roomName, int typeScene);
};

// An entry of a room list; also the room being entered, and the player's home.
struct RoomInformation {
    static constexpr int Loft = 1;
    static constexpr int Room = 3;
    static constexpr int NewBigRoom = 5;
    static constexpr int TileGameRoom = 500;
    static constexpr int Park = 1000;
    static constexpr int Forest = 1001;

    int roomType = 0; // also the id of its RoomData
    std::string userId;
    std::string userName;
    std::string roomIdInstance;
    std::string roomName;
    bool isRoomEnterHome = false;
    int typeScene = TypeScene::PublicRoom;
    int roomAmountUsers = 0;
    int roomRank = 0;
    int roomHearts = 0;

    bool operator==(const RoomInformation&) const = default;

    static std::string GetRoomTypeName(int roomType); // localised; empty for most

    bool IsPublicRoom() const { return typeScene == TypeScene::PublicRoom; }
    bool IsPrivateRoom() const { return typeScene == TypeScene::PrivateRoom; }
    bool IsOutside() const { return typeScene == TypeScene::Outside; }
    bool IsForest() const { return IsOutside() && roomType == Forest; }
    bool IsPark() const { return IsOutside() && roomType == Park; }
    bool IsGameRoom() const { return typeScene == TypeScene::GameRoom; }
    bool IsTileGameRoom() const { return IsGameRoom() && roomType == TileGameRoom; }
    bool IsNewBigRoom() const { return roomType == NewBigRoom; }

    // Four public rooms that the server gives fixed ids.
    bool IsDiscoRoom() const { return HasInstance("-M_hWKvmqFu2Lv5qlGnN"); }
    bool IsLabRoom() const { return HasInstance("-M_gMCZXhRKzc9g4pHYQ"); }
    bool IsFantasyRoom() const { return HasInstance("-M_hMZ6tnghj5jZxbnRr"); }
    bool IsPinkRoom() const { return HasInstance("-Mb2JkRubCKIt9WjTiWf"); }

private:
    bool HasInstance(std::string_view id) const {
        return roomIdInstance.find(id) != std::string::npos;
    }
};
RECORD(RoomInformation);

// A user who is already sitting when the player enters a room.
struct SeatUnit {
    std::string userId;
    std::string idInstance; // the seat
};
RECORD(SeatUnit);
