/*
 * Finds the picture and the caption for the card of a progression step, and lists the keys that
 * its record is stored under. Both lookups start from the constant tables below: CardOf picks a
 * card by step type and reward, while StepText gives the caption of step types whose reward plays
 * no part. A step that neither of them knows gets an empty picture and an empty caption. The
 * caption depends on the step alone, but the picture can also depend on the reward items that the
 * caller passes in.
 */
#include "data/catalogs/ZarvelTrackCatalogItem.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "data/avatars/BodySectionRules.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/CatalogKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"

template<>
struct Describe<ZarvelTrackCatalogItem> {
    static constexpr RecordInfo Info{"ZarvelTrackCatalogItem"};
    static void Keys(auto& key, auto& r) {
        key("zarvelTrackType", r.zarvelTrackType);
        key("rewardType", r.rewardType);
        key("structItemData", r.structItemData);
        key("levelToUnlock", r.levelToUnlock);
        CatalogKeys::Named(key, r);
        CatalogKeys::Listed(key, r);
        CatalogKeys::Priced(key, r);
    }
};
DEFINE_RECORD(ZarvelTrackCatalogItem);

namespace {

// What the cards show for each kind of reward, and for steps whose caption is always the same.
struct RewardCard {
    RewardType reward;
    std::string_view picture; // empty: that of the first item
    std::string_view text;
};

// Searched only for UNLOCK_LEVEL steps. A default-made step has that type with the reward GOLD,
// which isn't listed here, so it has no card.
constexpr RewardCard LevelCards[] = {
    {RewardType::OBJECT_LEVEL, "Tag_Atlas[Tag_Atlas_4]", "label.unlockLevelItem"},
    {RewardType::COLOR_LEVEL, "Bag_Icon_Colors", "label.unlockLevelColor"},
    {RewardType::STICKER_LEVEL, "Bag_Icon_Stickers", "label.unlockLevelSticker"},
    {RewardType::TEXTURE_LEVEL, "Bag_Icon_Textures", "label.unlockLevelTexture"},
};
constexpr RewardCard ItemCards[] = {
    {RewardType::GOLD, "UI_Bank_Gold_2", "label.xgoldCoinsReturn"},
    {RewardType::SILVER, "UI_Bank_Silver_2", "label.xsilverCoinsReturn"},
    {RewardType::OBJECTS, "", "label.freeItem"},
    {RewardType::COLORS, "", "label.freeColor"},
    {RewardType::STICKERS, "", "label.freeSticker"},
    {RewardType::TEXTURES, "", "label.freeTexture"},
    {RewardType::BODY_PARTS, "", "label.freeAccesory"},
    {RewardType::EMOJI, "", "label.newEmoji"},
    {RewardType::ANIMATIONS, "", "label.newAnimation"},
};
// UNLOCK_LEVEL and NEW_ITEM must stay out of this table: GetSnapshotName looks here first and
// would return namePrefab instead of their card's picture.
constexpr std::pair<ZarvelTrackType, std::string_view> StepTexts[] = {
    {ZarvelTrackType::UNLOCK_WALLS_COLORS_PARTS, "label.unlockWallColorPartsReturn"},
    {ZarvelTrackType::NEW_ROOM, "label.newRoom"},
    {ZarvelTrackType::UNLOCK_WALL_SOCLES, "label.unlockWallSoclesReturn"},
    {ZarvelTrackType::UNLOCK_WALL_STICKERS, "label.unlockWallStickersReturn"},
    {ZarvelTrackType::UNLOCK_WALL_STICKERS_PARTS, "label.unlockWallStickersPartsReturn"},
};

// Empty for a type outside the table, which callers use as the test for "not one of these steps".
std::string_view StepText(ZarvelTrackType type) {
    for (const auto& [each, text] : StepTexts) {
        if (each == type) return text;
    }
    return {};
}

const RewardCard* CardOf(const ZarvelTrackCatalogItem& step) {
    // Generic because the two tables differ in length and so in type. The pointer it returns
    // points into a constant table and stays valid.
    const auto find = [&](const auto& cards) -> const RewardCard* {
        for (const RewardCard& card : cards) {
            if (card.reward == step.rewardType) return &card;
        }
        return nullptr;
    };
    if (step.zarvelTrackType == ZarvelTrackType::UNLOCK_LEVEL) return find(LevelCards);
    if (step.zarvelTrackType == ZarvelTrackType::NEW_ITEM) return find(ItemCards);
    return nullptr;
}

// Only the first item counts, however many the step gives.
std::string PictureOfFirst(const std::vector<StructItemData>& items, RewardType reward) {
    if (items.empty()) return {};
    const auto* row = AbstractCatalogItem::GetItemFactory(items[0].itemType, items[0].idItem);
    if (!row) return {};
    if (reward == RewardType::OBJECTS) {
        // A row of another class makes the cast null, and the picture is then empty.
        const auto* object = dynamic_cast<const ObjectCatalogItem*>(row);
        return object ? object->GetSnapshotName() : std::string();
    }
    if (reward == RewardType::BODY_PARTS) {
        // The male picture is used whatever the player's avatar is.
        const auto* part = dynamic_cast<const BodyPartsCatalogItem*>(row);
        return part ? part->GetSnapshotName(SexMale) : std::string();
    }
    const bool byName = reward == RewardType::EMOJI || reward == RewardType::ANIMATIONS;
    return byName ? row->namePrefab : std::string();
}

} // namespace

std::string
ZarvelTrackCatalogItem::GetSnapshotName(const std::vector<StructItemData>& items) const {
    // These steps carry their picture in namePrefab. CardOf returns null for them, so this test
    // has to come before it.
    if (!StepText(zarvelTrackType).empty()) return namePrefab;
    const RewardCard* card = CardOf(*this);
    if (!card) return {};
    return card->picture.empty() ? PictureOfFirst(items, rewardType) : std::string(card->picture);
}

std::string ZarvelTrackCatalogItem::GetTextDescription() const {
    const RewardCard* card = CardOf(*this);
    const std::string_view key = card ? card->text : StepText(zarvelTrackType);
    if (key.empty()) return {};
    const std::string text = Qelm_Language::GetTextByKey(key);
    const int coins = rewardType == RewardType::SILVER ? silverPrice : price;
    // The reward alone is not enough: GOLD is the default of rewardType, so a NEW_ROOM step may
    // hold it too, and its caption takes no amount.
    const bool givesCoins = zarvelTrackType == ZarvelTrackType::NEW_ITEM &&
                            (rewardType == RewardType::GOLD || rewardType == RewardType::SILVER);
    return givesCoins ? Qelm_Format(text, {std::to_string(coins)}) : text;
}
