#pragma once

#include "data/PrizeBundleData.h"

// What the server has granted belongs to the player from here on: the items lie in his bags, the
// numbers stand in his record. Whoever hears the server's word says so at once, one time for each
// prize; screens only show it, and nothing is lost with a screen that ends early.
void GivePrize(const PrizeBundleData& prize);

// The player now sees numbers that he was given: counters run up to them.
void ShowNumbers(std::vector<UserStatisticInformation> numbers);
