#pragma once

#include "data/ItemType.h"
#include "data/Record.h"

#include <cstdint>
#include <vector>

class ObjectCatalogItem;

// The game's tuning, as the server sends it after the login.
struct ConfigWithClient {
    bool ready = false;       // false: not received yet
    std::int64_t timeNow = 0; // when it was received

    int energyFull = 0;
    int energyRequiredForMinigameTheForest = 0;
    int energyRequiredForMinigameWatermill = 0;
    int energyRequiredForMinigameSecretTemple = 0;
    int energyRequiredForMinigameBirdWhisperer = 0;
    int energyRequiredForMinigameTreeOfLife = 0;
    int energyRequiredForMinigameLakeFishing = 0;
    int energyRequiredForComponentCollectionTree = 0;
    int energyRequiredForComponentCollectionRiver = 0;
    int energyRequiredForComponentCollectionBird = 0;
    int videoAdRefillEnergy = 0;
    std::vector<int> experiencesToLevelUp; // index: the level
    std::vector<SeasonalEventId> activeSeasonalEvents;
    std::vector<int> energyToCraft = DefaultEnergyToCraft(); // index: the item's gold price / 100

    // The experience that fills the bar of `level`. Levels beyond the table use its last entry; an
    // empty table gives 0.
    int GetExperienceToLevelUpFromLevel(int level) const;

    int GetEnergyRequiredToCraftItem(const ObjectCatalogItem& item) const;

    static std::vector<int> DefaultEnergyToCraft();
};
RECORD(ConfigWithClient);
