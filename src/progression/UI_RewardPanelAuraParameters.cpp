/*
 * Turns a prize bundle into one page of the prize screen. Of looks up the reward type in a fixed
 * table, collects picture keys from the table or from the bag items, and adds the text, the
 * counter numbers and the flying icons. A type missing from the table, or a prize without
 * pictures, gives no page, and the caller must then deal with the prize itself. New reward types
 * need a row in the table before they can be shown.
 */
#include "progression/UI_RewardPanelAuraParameters.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectBagItem.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "progression/TaskFactory.h"

#include <algorithm>

namespace {

using Keys = std::vector<std::string>;

// The pictures of all items of one class.
template<class Item, class Picture>
Keys Each(const BagItems& items, Picture pictureOf) {
    Keys keys;
    for (const auto& item : items) {
        // Items of other classes are skipped, so the result keeps the items' order but may be
        // shorter than the list, or empty. An item that matches must have its catalog row, which
        // is read without a check.
        if (const auto* owned = dynamic_cast<const Item*>(item.get()))
            keys.push_back(pictureOf(*owned->objCat));
    }
    return keys;
}

Keys Objects(const BagItems& items) {
    return Each<ObjectBagItem>(items, [](const auto& row) { return row.GetSnapshotName(); });
}
Keys BodyParts(const BagItems& items) {
    return Each<BodyPartsBagItem>(items, [](const auto& row) { return row.GetSnapshotName(1); });
}
Keys Colors(const BagItems& items) {
    return RowValues<ColorBagItem>(items, &ColorCatalogItem::colorString);
}
Keys Stickers(const BagItems& items) {
    return RowValues<StickerBagItem>(items, &StickerCatalogItem::nameSnaphsot);
}
Keys Textures(const BagItems& items) {
    return RowValues<TextureBagItem>(items, &TextureCatalogItem::nameSnaphsot);
}
template<class Item>
Keys ByPrefab(const BagItems& items) {
    return Each<Item>(items, [](const auto& row) { return row.namePrefab; });
}

// How each type of reward looks: its line of text, its own picture or those of the items (a pack
// has both), and whether they fly to the bag.
struct Look {
    // With `pictures` null the row's own `picture` is used, for flying too: a room's icon flies to
    // the bag although no bag item supplies it.
    RewardType type;
    const char* textKey;
    std::string picture;
    Keys (*pictures)(const BagItems&) = nullptr;
    bool flies = true;
};

const Look* FindLook(RewardType type) {
    using enum RewardType;
    const auto icon = [](int iconType) { return TaskFactory::GetTaskIcon(iconType, 0); };
    // Built on the first call and kept for the whole run, so the pointers returned stay valid and
    // the task icons are asked for only once.
    static const Look Looks[] = {
        {GOLD, "label.xgoldCoins", "UI_Bank_Gold_2", nullptr, false},
        {SILVER, "label.xsilverCoins", "UI_Bank_Silver_2", nullptr, false},
        {OBJECTS, "label.newItem", {}, Objects},
        {ITEM_PACK, "label.newItemPack", "PackItem_", Objects},
        {COLORS, "label.newColor", {}, Colors},
        {COMPONENTS, "label.newComponents", {}, ByPrefab<ComponentBagItem>},
        {STICKERS, "label.newSticker", {}, Stickers},
        {TEXTURES, "label.newTexture", {}, Textures},
        {BODY_PARTS, "label.newItem", {}, BodyParts},
        {EMOJI, "label.newEmoji", {}, ByPrefab<EmojiBagItem>},
        {ANIMATIONS, "label.newAnimation", {}, ByPrefab<AnimationBagItem>},
        {ROOM, "label.newRoom", "UI_Icon_Room"},
        {OBJECT_LEVEL, "label.unlockLevelItem2", icon(13)},
        {COLOR_LEVEL, "label.unlockLevelColor2", icon(2)},
        {STICKER_LEVEL, "label.unlockLevelSticker2", icon(5)},
        {TEXTURE_LEVEL, "label.unlockLevelTexture2", icon(4)},
        {WALL_COLOR_PARTS, "label.unlockWallColorParts", "UI_WallsSectorsTextures", nullptr, false},
        {WALL_SOCLES, "label.unlockWallSocles", "UI_WallsSectorsSocles", nullptr, false},
        {WALL_STICKERS, "label.unlockWallStickers", "UI_WallsSectorsStickers", nullptr, false},
        {WALL_STICKER_PARTS, "label.unlockWallStickersParts", "UI_WallsSectorsStickersParts",
         nullptr, false},
        {TRADED_OBJECTS, "label.newItem", {}, Objects},
    };
    const Look* found = std::ranges::find(Looks, type, &Look::type);
    return found == std::end(Looks) ? nullptr : found;
}

std::string AmountText(const Look& look, const std::vector<UserStatisticInformation>& changes) {
    const std::string text = Qelm_Language::GetTextByKey(look.textKey);
    const bool isGold = look.type == RewardType::GOLD;
    // Only the two coin texts take a number: the change of that coin's own statistic in the
    // prize's list. Other texts are returned as they are.
    if (!isGold && look.type != RewardType::SILVER) return text;
    const UserStatistic coins = isGold ? UserStatistic::COINS : UserStatistic::SILVER_COINS;
    const int variation = UserStatisticInformation::GetVariationById(coins, changes);
    return Qelm_Format(text, {Qelm_Utils::GetNumberWithGroups(variation)});
}

} // namespace

std::optional<UI_RewardPanelAuraParameters>
UI_RewardPanelAuraParameters::Of(const PrizeBundleData& prize, std::string title) {
    const Look* look = FindLook(prize.taskRewardType);
    if (!look) return {};
    const bool isPack = look->type == RewardType::ITEM_PACK;

    // For a pack these are the objects inside, not the picture on the card.
    Keys flying = look->pictures ? look->pictures(prize.listBagItems) : Keys{look->picture};
    UI_RewardPanelAuraParameters page{.typeReward = look->type, .title = std::move(title)};
    // A pack with `packIndex` 3 shows the single picture "PackItem_3", while the keys of its
    // objects stay in `flying`.
    page.nameImage = isPack ? Keys{look->picture + std::to_string(prize.packIndex)} : flying;
    // Happens when the bag holds no item of the class that the type calls for. A pack always has
    // its one name, so it gets a page even with no objects; then nothing flies.
    if (page.nameImage.empty()) return {};
    page.amount = AmountText(*look, prize.listUserStatisticInformation);
    // A pack's page carries no numbers, so closing it passes an empty list to the counters.
    if (!isPack) page.listUserStatisticInformation = prize.listUserStatisticInformation;

    if (!look->flies) return page;
    // The keys can be moved out, as `nameImage` already has its own copies.
    for (std::string& key : flying) {
        page.animationItemData.push_back({.itemName = std::move(key)});
    }
    const auto& granted = prize.listStructItemData;
    // Amounts are matched by position, which makes sense only if both lists are equally long. With
    // three grants and two icons, no amount is set and the icons keep their default.
    if (look->type == RewardType::COMPONENTS && granted.size() == page.animationItemData.size()) {
        for (std::size_t i = 0; i < granted.size(); ++i) {
            page.animationItemData[i].amount = granted[i].amount;
        }
    }
    return page;
}
