#pragma once

#include "data/Record.h"
#include "services/gameserver/DataObject.h"

#include <string>
#include <string_view>
#include <vector>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// The rooms that a player has given a heart. Stored with the player.
struct GivenHearts {
    static constexpr std::string_view Key = "givenHearts";

    std::vector<std::string> rooms;

    bool Contains(const std::string& roomIdInstance) const;

    // Also tells everybody in the room. `statistics`: the giver's numbers that have changed.
    static void Give(WorldServer& world, WorldPlayer& giver, WorldRoom& room,
                     services::DataArray statistics = {});
};
RECORD(GivenHearts);
