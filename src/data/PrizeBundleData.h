#pragma once

#include "data/RewardType.h"
#include "data/StructItemData.h"
#include "data/bags/AbstractBagItem.h"
#include "data/players/UserStatisticInformation.h"

// A prize that the server grants.
struct PrizeBundleData {
    RewardType taskRewardType = RewardType::GOLD; // decides how the prize is shown
    int packIndex = 0;
    int indexGiftAnimation = 0;
    std::vector<UserStatisticInformation> listUserStatisticInformation;
    BagItems listBagItems;
    std::vector<StructItemData> listStructItemData;

    bool IsCoinReward() const {
        return taskRewardType == RewardType::GOLD || taskRewardType == RewardType::SILVER;
    }
};

// FromTrama also accepts a whole reply that contains the keys of a prize.
RECORD(PrizeBundleData);
