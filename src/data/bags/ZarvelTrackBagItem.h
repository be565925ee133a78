#pragma once

#include "data/bags/BagItems.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"

// The state of a step of the progression track, for this player. A step that a new level has just
// reached is SELECTED; it becomes UNLOCKED as soon as its card starts the unlock animation.
NAMED_ENUM(ZarvelTrackStatus, LOCKED, UNLOCKED, SELECTED);

class ZarvelTrackBagItem final : public OwnedItem<ZarvelTrackCatalogItem> {
public:
    ZarvelTrackBagItem(ZarvelTrackCatalogItem& row, ZarvelTrackStatus status,
                       std::vector<StructItemData> items, std::int64_t timeStamp = 0)
        : OwnedItem(row, timeStamp), zarvelTrackStatus(status), structItemData(std::move(items)) {}

    bool IsComplete() const { return zarvelTrackStatus == ZarvelTrackStatus::UNLOCKED; }

    ZarvelTrackStatus zarvelTrackStatus;
    std::vector<StructItemData> structItemData; // the items that this player gets
};
