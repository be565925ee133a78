#pragma once

#include "data/RewardType.h"
#include "data/bags/ItemBag.h"
#include "data/bags/ZarvelTrackBagItem.h"

#include <array>

// How far the player is on the progression track, and what that unlocks.
class ZarvelTrackBag : public TypedBag<ZarvelTrackBagItem> {
public:
    ZarvelTrackBag() : TypedBag(ItemType::ZARVEL_TRACK, "ZarvelTrackBag") {}

    // The highest catalog level of objects, colours, stickers or textures that the player has
    // unlocked: at least 1. For any other reward, 0.
    int GetCurrentLevel(RewardType rewardType) const;

    std::shared_ptr<ZarvelTrackBagItem> GetElementByLevel(int level) const;

    void Reach(int level); // unlocks the steps up to this level that are still locked

    // Once true, they stay true.
    bool CanEditWallTextureParts() { return Has(ZarvelTrackType::UNLOCK_WALLS_COLORS_PARTS); }
    bool CanEditWallSocles() { return Has(ZarvelTrackType::UNLOCK_WALL_SOCLES); }
    bool CanEditWallStickers() { return Has(ZarvelTrackType::UNLOCK_WALL_STICKERS); }
    bool CanEditWallStickersParts() { return Has(ZarvelTrackType::UNLOCK_WALL_STICKERS_PARTS); }

private:
    bool Has(ZarvelTrackType right);

    std::array<bool, 8> _rights{};
};
