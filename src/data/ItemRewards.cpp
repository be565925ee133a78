/*
 * Converts between reward types and item types by searching one shared table in either direction.
 */
#include "data/ItemRewards.h"

#include <utility>

// No value occurs twice in its column, so listed pairs convert back unchanged. COMPONENT isn't
// listed: it becomes OBJECTS, which converts back to OBJECT.
static constexpr std::pair<RewardType, ItemType> Kinds[] = {
    {RewardType::COLORS, ItemType::COLOR},     {RewardType::STICKERS, ItemType::STICKER},
    {RewardType::TEXTURES, ItemType::TEXTURE}, {RewardType::BODY_PARTS, ItemType::BODY_PARTS},
    {RewardType::EMOJI, ItemType::EMOJI},      {RewardType::ANIMATIONS, ItemType::ANIMATIONS},
};

ItemType ItemTypeOf(RewardType reward) {
    for (const auto& [each, itemType] : Kinds) {
        if (each == reward) return itemType;
    }
    return ItemType::OBJECT;
}

RewardType RewardTypeOf(ItemType itemType) {
    for (const auto& [reward, each] : Kinds) {
        if (each == itemType) return reward;
    }
    return RewardType::OBJECTS;
}
