#pragma once

#include "data/ConfigWithClient.h"

// The numbers that world and client share: what energy buys, and what a level takes.
struct WorldRules {
    static const ConfigWithClient& Configuration(); // without the season

    static constexpr int LastLevel = 169;
};
