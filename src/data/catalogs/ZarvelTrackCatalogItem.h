#pragma once

#include "data/RewardType.h"
#include "data/StructItemData.h"
#include "data/catalogs/AbstractCatalogItem.h"

// The effect of a step of the progression track.
NAMED_ENUM(ZarvelTrackType, UNLOCK_LEVEL, UNLOCK_WALLS_COLORS_PARTS, NEW_ITEM, NEW_ROOM, WELOCOME,
           UNLOCK_WALL_SOCLES, UNLOCK_WALL_STICKERS, UNLOCK_WALL_STICKERS_PARTS);

// A step of the progression track, reached at the player's level `level`. Steps that give coins
// hold the amount in their price.
class ZarvelTrackCatalogItem final : public AbstractCatalogItem {
public:
    static constexpr ItemType Kind = ItemType::ZARVEL_TRACK;
    ItemType itemType() const override { return Kind; }

    ZarvelTrackType zarvelTrackType = ZarvelTrackType::UNLOCK_LEVEL;
    RewardType rewardType = RewardType::GOLD;
    int levelToUnlock = 0; // the catalog level that an UNLOCK_LEVEL step opens
    std::vector<StructItemData> structItemData;

    // The picture and the caption of its card, empty for none. `items` is what this player gets.
    std::string GetSnapshotName(const std::vector<StructItemData>& items) const;
    std::string GetTextDescription() const;
};
RECORD(ZarvelTrackCatalogItem);
