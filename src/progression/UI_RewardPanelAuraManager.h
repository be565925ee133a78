#pragma once

#include "data/PrizeBundleData.h"

#include <string>
#include <vector>

// The screen on which every prize is shown. It is still to come: until then the prizes go straight
// to the player's bags.
struct UI_RewardPanelAuraManager {
    static void OpenFromPrizeBundleData(const std::vector<PrizeBundleData>& prizes,
                                        const std::string& title);
};
