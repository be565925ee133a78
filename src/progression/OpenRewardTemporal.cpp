/*
 * Builds a made-up prize page for the chosen type and opens the prize screen with it. SampleOf
 * picks the builder; most pages go through Sample, which takes picture keys that Keys reads from a
 * catalog or that are written out here. Gold is the exception to watch: it also calls GivePrize,
 * so showing that sample does more than fill a screen.
 */
#include "progression/OpenRewardTemporal.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/tutorials/ItemPacks.h"
#include "engine/ui/Button.h"
#include "progression/UI_RewardPanelAuraParameters.h"
#include "protocol/user/GivePrize.h"

ENGINE_COMPONENT(OpenRewardTemporal);

using Page = UI_RewardPanelAuraParameters;

namespace {

// What is shown flies away as well.
Page Sample(RewardType type, const char* title, const char* amount, std::vector<std::string> keys) {
    // The page gets its own copy of the keys here, which is why the loop below may move the
    // strings out of the parameter.
    Page page{.typeReward = type, .title = title, .amount = amount, .nameImage = keys};
    for (std::string& key : keys) {
        page.animationItemData.push_back({.itemName = std::move(key)});
    }
    return page;
}

// Reads one text field from the rows first to last, both included: 3 and 5 give up to three keys,
// 4 and 4 give one. Rows that the catalog doesn't have are left out.
template<class Catalog, class Field>
std::vector<std::string> Keys(const Catalog& catalog, Field field, int first, int last) {
    std::vector<std::string> keys;
    for (int i = first; i <= last; ++i) {
        if (const auto* row = catalog.GetItemByIndex(i)) keys.push_back(row->*field);
    }
    return keys;
}

// The entry holds the new total and then the change: a player with 40 coins gets 140 and 100.
// GivePrize and the page receive the same list, so both work with the same total. Each call starts
// from the coins the player has at that moment.
Page Gold() {
    const UserInformation& player = GameData::userInformation();
    const std::vector<UserStatisticInformation> numbers{
        {player.userId, UserStatistic::COINS, player.coins + 100, 100}};
    GivePrize({.listUserStatisticInformation = numbers});
    return {.typeReward = RewardType::GOLD,
            .title = "Welcome",
            .amount = "500",
            .nameImage = {"UI_Bank_Gold_2"},
            .listUserStatisticInformation = numbers};
}

Page Stickers() {
    const StickerCatalog& catalog = GameData::stickerCatalog();
    Page page = Sample(RewardType::STICKERS, "Awesome!", "New Sticker!",
                       Keys(catalog, &StickerCatalogItem::nameSnaphsot, 3, 5));
    for (int i = 0; auto& icon : page.animationItemData) {
        // The icons are in the order of the keys, so the first belongs to row 3, where Keys began.
        // If that start changes, this 3 has to change with it.
        const StickerCatalogItem& row = *catalog.GetItemByIndex(3 + i++);
        icon.scale = {row.scaleHolderx, row.scaleHoldery};
    }
    return page;
}

Page ItemPack() {
    constexpr int Pack = 1;
    std::vector<std::string> keys;
    for (const std::string_view model : ItemPacks::All[Pack]) {
        keys.push_back("snapshotItem_" + std::string(model));
    }
    Page page = Sample(RewardType::ITEM_PACK, "Awesome!", "New Item Pack!", keys);
    // Replaces only the still picture, with one for the whole pack. The animation keeps an icon
    // for each item in it.
    page.nameImage = {"PackItem_" + std::to_string(Pack)};
    return page;
}

Page SampleOf(TYPE_OPEN type) {
    using enum TYPE_OPEN;
    switch (type) {
    case GOLD:
        return Gold();
    case SILVER:
        return {.typeReward = RewardType::SILVER,
                .title = "Welcome",
                .amount = "500",
                .nameImage = {"UI_Bank_Silver_2"}};
    case COMPONENT:
        return Sample(RewardType::COMPONENTS, "Awesome!", "New Components!",
                      Keys(GameData::componentCatalog(), &ComponentCatalogItem::namePrefab, 0, 4));
    case ITEM:
        return Sample(RewardType::OBJECTS, "Awesome!", "New Item!", {"snapshotItem_Lamp_a"});
    case STICKER:
        return Stickers();
    case ITEM_PACK:
        return ItemPack();
    case TEXTURES:
        return Sample(RewardType::TEXTURES, "Awesome!", "New Pattern!",
                      Keys(GameData::textureCatalog(), &TextureCatalogItem::nameSnaphsot, 4, 4));
    // Takes COLOR, and any value without a case of its own.
    default:
        return Sample(RewardType::COLORS, "Awesome!", "New Color!",
                      Keys(GameData::colorCatalog(), &ColorCatalogItem::colorString, 15, 15));
    }
}

} // namespace

void OpenRewardTemporal::OnStarted() {
    // The lambda reads _typeOpen at the click, not at the start. Without a button on the same
    // object nothing is connected, and OpenReward has to be called from elsewhere.
    const auto click = [this] { OpenReward(); };
    if (auto* button = GetComponent<engine::Button>()) button->Clicked += {this, click};
}

void OpenRewardTemporal::OpenReward(TYPE_OPEN type) {
    // The screen is given a list of pages, so even a single sample is wrapped in a vector.
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA,
                                                    std::vector<Page>{SampleOf(type)});
}
