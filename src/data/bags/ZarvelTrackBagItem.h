#pragma once

#include "data/bags/BagItems.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"

// How the player stands on a step of the progression track.
NAMED_ENUM(ZarvelTrackStatus, LOCKED, UNLOCKED, SELECTED); // SELECTED: being shown right now

class ZarvelTrackBagItem final : public OwnedItem<ZarvelTrackCatalogItem> {
public:
    ZarvelTrackBagItem(ZarvelTrackCatalogItem& row, ZarvelTrackStatus status,
                       std::vector<StructItemData> items, std::int64_t timeStamp = 0)
        : OwnedItem(row, timeStamp), zarvelTrackStatus(status), structItemData(std::move(items)) {}

    bool IsComplete() const { return zarvelTrackStatus == ZarvelTrackStatus::UNLOCKED; }

    ZarvelTrackStatus zarvelTrackStatus;
    std::vector<StructItemData> structItemData; // what this player gets
};
