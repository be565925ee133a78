/*
 * Reads the current time, computes what is left of a span and writes spans as text. The world's
 * clock comes first; the system clock serves while no world exists.
 */
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"

#include "engine/core/World.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace {

// Cuts each unit to what the next larger one leaves: 93'784'000 ms become 1 day, 2 hours, 3
// minutes and 4 seconds.
struct Parts {
    explicit Parts(std::int64_t milliseconds)
        : days(milliseconds / 86'400'000), hours(milliseconds / 3'600'000 % 24),
          minutes(milliseconds / 60'000 % 60), seconds(milliseconds / 1000 % 60) {}
    long long days;
    int hours, minutes, seconds;
};

} // namespace

std::int64_t Qelm_TimeUtils::Now() {
    using namespace std::chrono;
    if (engine::World::Exists()) {
        return static_cast<std::int64_t>(engine::World::Current().UtcNow() * 1000);
    }
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Qelm_TimeUtils::GetRemainingTime(std::int64_t startTime, std::int64_t timeLeft) {
    // With a start of 1000, a span of 5000 and a clock at 7000 the sum is -1000, so 0 is returned.
    return std::max<std::int64_t>(0, startTime + timeLeft - Now());
}

std::string Qelm_TimeUtils::GetFormattedTimeWithDay(std::int64_t remainingTimeInMillis) {
    const Parts parts(remainingTimeInMillis);
    char clock[48];
    std::snprintf(clock, sizeof clock, "%02d:%02d:%02d", parts.hours, parts.minutes, parts.seconds);
    // The hours stay below 24 here, since the days stand in front.
    return parts.days >= 1 ? std::to_string(parts.days) + "d " + clock : clock;
}

std::string Qelm_TimeUtils::GetFormattedTimeHourMin(std::int64_t remainingTimeInMillis) {
    const Parts parts(remainingTimeInMillis);
    // Days are folded into the hours, so 1 day and 2 hours give 26h; seconds are dropped.
    return std::to_string(parts.days * 24 + parts.hours) + "h " + std::to_string(parts.minutes) +
           "m";
}

std::int64_t Qelm_TimeUtils::CalculateTimeEnd(int year, int month, int day, int hour, int minute,
                                              int second) {
    using namespace std::chrono;
    const sys_days date = std::chrono::year(year) / month / day;
    const auto time = date + hours(hour) + minutes(minute) + seconds(second);
    return duration_cast<milliseconds>(time.time_since_epoch()).count();
}
