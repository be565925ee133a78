#pragma once

#include <cstdint>
#include <string>

// Times are milliseconds since 1970, UTC.
struct Qelm_TimeUtils {
    static std::int64_t Now();

    // What is left now of a span of `timeLeft` that began at `startTime`; never below 0.
    static std::int64_t GetRemainingTime(std::int64_t startTime, std::int64_t timeLeft);

    static std::string GetFormattedTimeWithDay(std::int64_t remainingTimeInMillis); // 3d 05:03:09
    static std::string GetFormattedTimeHourMin(std::int64_t remainingTimeInMillis); // 26h 5m

    static std::int64_t CalculateTimeEnd(int year, int month, int day, int hour, int minute,
                                         int second);
};
