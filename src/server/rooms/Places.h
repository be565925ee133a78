#pragma once

#include "services/gameserver/DataObject.h"

#include <string>
#include <string_view>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// A place that is no room of its own, as a game: who asks for it is led to one of its rooms.
//
//     static const bool registered = Places::Add({"miniGameTile", FindGame, TellGame});
struct Places {
    struct Place {
        std::string_view id;
        WorldRoom* (*find)(WorldServer& world, WorldPlayer& player); // null: he may not enter

        // Adds to what he hears when he has entered. May move him (WorldAvatar).
        void (*tell)(WorldServer& world, WorldPlayer& player, WorldRoom& room,
                     services::DataObject& out) = nullptr;
    };
    static bool Add(const Place& place);
    static const Place* Find(std::string_view id); // null: a room of its own

    // The room itself or, when that is full, a further one like it.
    static WorldRoom* FindRoom(WorldServer& world, WorldPlayer& player, const std::string& id);
};
