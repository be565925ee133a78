#pragma once

#include "data/PrizeBundleData.h"

// What the server has granted belongs to the player from here on: the items lie in his bags, the
// numbers stand in his record. Answers that bring a prize give it by themselves (Deliver.h).
void GivePrize(const PrizeBundleData& prize);

// The player now sees numbers that he was given: counters run up to them.
void ShowNumbers(std::vector<UserStatisticInformation> numbers);
