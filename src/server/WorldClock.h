#pragma once

#include "data/Record.h"

#include <cstdint>
#include <vector>

// What time it is in the world. The machine tells it; but machines sleep, some have a wrong clock
// until they reach a network, and players set theirs ahead to have tomorrow's energy today. So
// there are two times:
// - `now` is for stamps, which are compared: it never goes back. A clock that was ahead leaves it
//   ahead, and it goes on from there.
// - `date` is the machine's, right or wrong. Seasons follow it, and so do hours and days. But each
//   of these comes once, however often a clock is set to it: who has had tomorrow already finds
//   nothing new in the morning.
struct WorldClock {
    std::int64_t now = 0, date = 0;

    // The last three that came, counted since 1970; the latest is the first.
    std::vector<int> hours, days;

    static WorldClock At(std::int64_t time);

    struct News {
        bool hour, day; // a new one has come
    };
    News Follow(std::int64_t machine);

    int day() const { return days.front(); }
};
RECORD(WorldClock);
