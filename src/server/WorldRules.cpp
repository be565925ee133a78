/*
 * Supplies the shared configuration, built once at the first call, and works out unlocked item
 * levels from the track catalog.
 */
#include "server/WorldRules.h"

#include "data/catalogs/ZarvelTrackCatalogItem.h"
#include "offline/tables/LocalCatalog.h"
#include "server/WorldCatalogs.h"

#include <algorithm>

const ConfigWithClient& WorldRules::Configuration() {
    static const ConfigWithClient configuration = LocalCatalog::GetConfiguration();
    return configuration;
}

int WorldRules::UnlockedLevel(const WorldCatalogs& catalogs, RewardType kind, int playerLevel) {
    // Level 1 is open even without a matching row. Rows may come in any order, since the highest
    // unlocked level wins.
    int unlocked = 1;
    for (const ZarvelTrackCatalogItem* step : catalogs.track.rows()) {
        if (step->rewardType == kind && step->level <= playerLevel) {
            unlocked = std::max(unlocked, step->levelToUnlock);
        }
    }
    return unlocked;
}
