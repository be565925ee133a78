#pragma once

#include "data/Record.h"
#include "services/gameserver/DataObject.h"

#include <string>
#include <string_view>
#include <vector>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// The rooms that a player has given a heart. Kept with him.
struct GivenHearts {
    static constexpr std::string_view Key = "givenHearts";

    std::vector<std::string> rooms;

    bool Contains(const std::string& roomIdInstance) const;

    // Everybody there hears it, and what it has changed of the giver's numbers.
    static void Give(WorldServer& world, WorldPlayer& giver, WorldRoom& room,
                     services::DataArray statistics = {});
};
RECORD(GivenHearts);
