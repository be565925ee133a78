#pragma once

#include "data/rooms/RoomInformation.h"
#include "server/Keeper.h"

#include <vector>

class WorldPlayer;

// A room that can be entered. The commands keep its objects, and all else that they need to know
// about it, in `room.Of<…>()`.
class WorldRoom : public RoomInformation, public Keeper {
public:
    explicit WorldRoom(RoomInformation information) : RoomInformation(std::move(information)) {}

    int number = 0;       // its id in the protocol; not stored
    bool isStored = true; // false: removed when the last player leaves

    std::vector<WorldPlayer*> people; // in the order in which they came
};
