#pragma once

#include "data/Record.h"

#include <string>
#include <vector>

// The numbers of a player that the server changes. Other ids are ignored.
enum class UserStatistic {
    COINS = 0,
    SILVER_COINS = 1,
    LEVEL = 2,
    EXPERIENCE = 3,
    ENERGY = 4,
    HEARTS = 6,
    DISABLE_TRADES = 8
};

struct UserStatisticInformation {
    std::string userId;
    UserStatistic userStatisticId = UserStatistic::COINS;
    int userStatisticValue = 0;     // the new total
    int userStatisticVariation = 0; // the change, for display

    // The variation in the first entry with that id; 0 when there is none.
    static int GetVariationById(UserStatistic id,
                                const std::vector<UserStatisticInformation>& list);
};
RECORD(UserStatisticInformation);
