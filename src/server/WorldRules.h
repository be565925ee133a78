#pragma once

#include "data/ConfigWithClient.h"
#include "data/RewardType.h"

#include <cstdint>

struct WorldCatalogs;

// Numbers that world and client share, such as energy costs and the experience for a level.
struct WorldRules {
    static const ConfigWithClient& Configuration(); // without activeSeasonalEvents: see SeasonAt

    static constexpr int LastLevel = 169;

    // The highest item level that a player may buy or craft. `kind`: OBJECT_LEVEL, COLOR_LEVEL …
    static int UnlockedLevel(const WorldCatalogs& catalogs, RewardType kind, int playerLevel);

    static constexpr std::int64_t Hour = 3'600'000, Day = 24 * Hour; // milliseconds
};
