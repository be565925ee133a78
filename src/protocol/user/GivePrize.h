#pragma once

#include "data/PrizeBundleData.h"

// Puts the items that the server has granted into the player's bags, and the numbers into his
// record. Replies that carry a prize do this by themselves (Deliver.h).
void GivePrize(const PrizeBundleData& prize);

// Makes the counters on screen run up to the player's current coins, energy and so on. His record
// has these numbers already.
void ShowNumbers(std::vector<UserStatisticInformation> numbers);
