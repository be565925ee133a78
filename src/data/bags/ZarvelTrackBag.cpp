/*
 * Derives the player's levels and editing rights from the status of the track's steps. Levels are
 * worked out anew on each call, while a right is remembered once it has been found.
 */
#include "data/bags/ZarvelTrackBag.h"

#include <algorithm>

static const ZarvelTrackBagItem& Step(const std::shared_ptr<AbstractBagItem>& item) {
    return static_cast<const ZarvelTrackBagItem&>(*item);
}

int ZarvelTrackBag::GetCurrentLevel(RewardType rewardType) const {
    // The range test relies on the level rewards standing next to each other in RewardType, from
    // OBJECT_LEVEL to TEXTURE_LEVEL.
    if (rewardType < RewardType::OBJECT_LEVEL || rewardType > RewardType::TEXTURE_LEVEL) return 0;
    int level = 1;
    for (const auto& item : items()) {
        const ZarvelTrackBagItem& step = Step(item);
        const bool counts = step.objCat->zarvelTrackType == ZarvelTrackType::UNLOCK_LEVEL &&
                            step.objCat->rewardType == rewardType &&
                            step.zarvelTrackStatus != ZarvelTrackStatus::LOCKED;
        // SELECTED steps count here as well as UNLOCKED ones. With steps for levels 2 and 3
        // reached and 4 still LOCKED, the result is 3.
        if (counts) level = std::max(level, step.objCat->levelToUnlock);
    }
    return level;
}

std::shared_ptr<ZarvelTrackBagItem> ZarvelTrackBag::GetElementByLevel(int level) const {
    const auto found = std::ranges::find_if(
        items(), [&](const auto& item) { return item->getObjCat()->level == level; });
    return found == items().end() ? nullptr : Cast(*found);
}

void ZarvelTrackBag::Reach(int level) {
    for (const auto& item : items()) {
        ZarvelTrackStatus& status = Cast(item)->zarvelTrackStatus;
        // A step that is SELECTED keeps that status, since only LOCKED ones change.
        if (item->getObjCat()->level <= level && status == ZarvelTrackStatus::LOCKED)
            status = ZarvelTrackStatus::UNLOCKED;
    }
}

bool ZarvelTrackBag::Has(ZarvelTrackType right) {
    // The enum value is the index, so a right passed here must be below the size of _rights.
    bool& known = _rights[static_cast<int>(right)];
    // Only a true answer ends the searching; after a false one the next call scans the steps
    // again. Unlike GetCurrentLevel, this needs UNLOCKED, so a SELECTED step grants no right yet.
    known = known || std::ranges::any_of(items(), [&](const auto& item) {
                const ZarvelTrackBagItem& step = Step(item);
                return step.objCat->zarvelTrackType == right && step.IsComplete();
            });
    return known;
}
