#pragma once

#include "data/Record.h"

#include <cstdint>
#include <string_view>

// What moderators have decided about a player. Stored with him.
struct Judgement {
    static constexpr std::string_view Key = "judgement";

    int times = 0;
    std::int64_t suspendedUntil = 0;
    bool isBanned = false;

    // A player who is shut out can still start his client, which then tells him so. Only requests
    // that the client needs for that are answered.
    bool IsShutOut(std::int64_t now) const { return isBanned || suspendedUntil > now; }
};
RECORD(Judgement);
