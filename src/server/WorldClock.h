#pragma once

#include "data/Record.h"

#include <cstdint>
#include <vector>

// The world's time, which follows the machine's clock. But machines sleep, some have a wrong clock
// until they reach a network, and players set theirs ahead to have tomorrow's energy today. So
// there are two times:
// - `now` is for time stamps, which are compared: it never goes back. If the machine's clock was
//   ahead and is corrected, `now` stays ahead and goes on from there.
// - `date` is the machine's time, right or wrong. Seasons follow it, and so do hours and days. But
//   each hour and each day begins only once, however often a clock is set to it: players who have
//   had tomorrow already get nothing new in the morning.
struct WorldClock {
    std::int64_t now = 0, date = 0;

    // The last three hours and days that have begun, counted since 1970, latest first.
    std::vector<int> hours, days;

    static WorldClock At(std::int64_t time);

    struct News {
        bool hour, day; // whether a new one has begun
    };
    News Follow(std::int64_t machine);

    int day() const { return days.front(); }
};
RECORD(WorldClock);
