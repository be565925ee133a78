#include "server/WorldRules.h"

#include "server/WorldCatalogs.h"

#include <algorithm>

const ConfigWithClient& WorldRules::Configuration() {
    static const ConfigWithClient configuration = [] {
        ConfigWithClient config{.ready = true,
                                .energyFull = 100,
                                .energyRequiredForMinigameTheForest = 20,
                                .energyRequiredForMinigameWatermill = 20,
                                .energyRequiredForMinigameSecretTemple = 20,
                                .energyRequiredForMinigameBirdWhisperer = 30,
                                .energyRequiredForMinigameTreeOfLife = 30,
                                .energyRequiredForMinigameLakeFishing = 20,
                                .energyRequiredForComponentCollectionTree = 2,
                                .energyRequiredForComponentCollectionRiver = 2,
                                .energyRequiredForComponentCollectionBird = 2,
                                .videoAdRefillEnergy = 30,
                                .experiencesToLevelUp = {50}};
        for (int level = 1; level < 30; ++level) {
            config.experiencesToLevelUp.push_back(config.experiencesToLevelUp.back() + level + 2);
        }
        return config;
    }();
    return configuration;
}

int WorldRules::UnlockedLevel(const WorldCatalogs& catalogs, RewardType kind, int playerLevel) {
    int unlocked = 1;
    for (const ZarvelTrackCatalogItem* step : catalogs.track.rows()) {
        if (step->rewardType == kind && step->level <= playerLevel) {
            unlocked = std::max(unlocked, step->levelToUnlock);
        }
    }
    return unlocked;
}
