#pragma once

#include "data/ItemType.h"
#include "data/Record.h"

#include <cstdint>
#include <vector>

class ObjectCatalogItem;

// The game's tuning, as the server sends it after the login.
struct ConfigWithClient {
    bool ready = false;       // false: not here yet
    std::int64_t timeNow = 0; // when it came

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
    std::vector<int> experiencesToLevelUp; // by level
    std::vector<SeasonalEventId> activeSeasonalEvents;
    std::vector<int> energyToCraft = DefaultEnergyToCraft(); // by hundreds of gold

    // The experience that fills the level's bar; beyond the table its last entry, 0 without one.
    int GetExperienceToLevelUpFromLevel(int level) const;

    int GetEnergyRequiredToCraftItem(const ObjectCatalogItem& item) const;

    static std::vector<int> DefaultEnergyToCraft();
};
RECORD(ConfigWithClient);
