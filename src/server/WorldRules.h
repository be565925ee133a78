#pragma once

#include "data/ConfigWithClient.h"
#include "data/RewardType.h"

#include <cstdint>

struct WorldCatalogs;

// The numbers that world and client share: what energy buys, and what a level takes.
struct WorldRules {
    static const ConfigWithClient& Configuration(); // without the season

    static constexpr int LastLevel = 169;

    // How far a player's level has opened the store for a kind: OBJECT_LEVEL, COLOR_LEVEL …
    static int UnlockedLevel(const WorldCatalogs& catalogs, RewardType kind, int playerLevel);

    static constexpr std::int64_t Hour = 3'600'000, Day = 24 * Hour; // milliseconds
};
