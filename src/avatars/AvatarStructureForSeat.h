#pragma once

#include "data/rooms/Tile.h"

#include <string>

// The seat towards which the player's avatar walks: it sits down when it has reached the cell.
struct AvatarStructureForSeat {
    Tile tileForSeat;
    std::string idInstance; // of the seat
    int orientation = 0;
    bool active = false;

    void SetInformation(const Tile& tile, std::string seat, int facing) {
        *this = {tile, std::move(seat), facing, true};
    }
};
