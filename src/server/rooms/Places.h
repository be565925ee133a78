#pragma once

#include "services/gameserver/DataObject.h"

#include <string>
#include <string_view>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// A place that stands for several rooms, such as a game: a player who asks for it gets one of them.
//
//     static const bool registered = Places::Add({"miniGameTile", FindGame, TellGame});
struct Places {
    struct Place {
        std::string_view id;
        WorldRoom* (*find)(WorldServer& world, WorldPlayer& player); // null: he may not enter

        // Adds to the answer that the player gets when he has entered. May move him (WorldAvatar).
        void (*tell)(WorldServer& world, WorldPlayer& player, WorldRoom& room,
                     services::DataObject& out) = nullptr;
    };
    static bool Add(const Place& place);
    static const Place* Find(std::string_view id); // null: the id is a room's

    // The room itself or, when that is full, a further one like it.
    static WorldRoom* FindRoom(WorldServer& world, WorldPlayer& player, const std::string& id);
};
