#pragma once

#include "data/Record.h"

#include <string>
#include <string_view>
#include <vector>

// The rooms that a player has given a heart. Kept with him.
struct GivenHearts {
    static constexpr std::string_view Key = "givenHearts";

    std::vector<std::string> rooms;

    bool Contains(const std::string& roomIdInstance) const;
};
RECORD(GivenHearts);
