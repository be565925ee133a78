#pragma once

#include <optional>

class WorldPlayer;

struct DailyTask {
    // The component that one of the player's unfinished daily tasks asks for.
    static std::optional<int> WantedComponent(WorldPlayer& player);
};
