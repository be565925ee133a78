#pragma once

#include <cstdint>

// How often somebody does a thing, where too often would burden others: kept with him.
class Pace {
public:
    // Counts once more, and says whether that is still within so many in so many milliseconds.
    bool Allows(int most, std::int64_t milliseconds, std::int64_t now) {
        if (now - _since >= milliseconds) _since = now, _times = 0;
        return ++_times <= most;
    }

private:
    std::int64_t _since = 0;
    int _times = 0;
};
