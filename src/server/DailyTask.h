#pragma once

#include <optional>

class WorldPlayer;

struct DailyTask {
    // The material that an open task asks for.
    static std::optional<int> WantedComponent(WorldPlayer& player);
};
