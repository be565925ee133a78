#pragma once

#include "data/rooms/Tile.h"

#include <string>

// The seat to which the player's avatar walks. It sits down when it reaches `tileForSeat`.
struct AvatarStructureForSeat {
    Tile tileForSeat;
    std::string idInstance; // the object to sit on
    int orientation = 0;
    bool active = false;

    void SetInformation(const Tile& tile, std::string seat, int facing) {
        *this = {tile, std::move(seat), facing, true};
    }
};
