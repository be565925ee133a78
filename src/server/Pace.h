#pragma once

#include <cstdint>

// Limits how often somebody may do something that could bother others.
class Pace {
public:
    // Counts one more attempt. False if there have now been more than `most` attempts in a period
    // of `milliseconds`.
    bool Allows(int most, std::int64_t milliseconds, std::int64_t now) {
        if (now - _since >= milliseconds) _since = now, _times = 0;
        return ++_times <= most;
    }

private:
    std::int64_t _since = 0;
    int _times = 0;
};
