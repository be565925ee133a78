#pragma once

#include "data/Record.h"

#include <cstdint>
#include <string_view>

// What moderators have found about a player. Stored with him.
struct Judgement {
    static constexpr std::string_view Key = "judgement";

    int times = 0;
    std::int64_t suspendedUntil = 0;
    bool isBanned = false;

    // His client may start, which tells him; nothing else that he asks for happens.
    bool IsShutOut(std::int64_t now) const { return isBanned || suspendedUntil > now; }
};
RECORD(Judgement);
