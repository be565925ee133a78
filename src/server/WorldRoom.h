#pragma once

#include "data/rooms/RoomInformation.h"
#include "server/Keeper.h"

#include <vector>

class WorldPlayer;

// A room that can be entered. What stands in it, and what happens there, is kept beside it by those
// who know: `room.Of<…>()`.
class WorldRoom : public RoomInformation, public Keeper {
public:
    explicit WorldRoom(RoomInformation information) : RoomInformation(std::move(information)) {}

    int number = 0;       // as the protocol names it while the world runs
    bool isStored = true; // else it is gone with the last player

    std::vector<WorldPlayer*> people; // in the order in which they came
};
