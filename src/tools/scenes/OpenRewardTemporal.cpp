/*
 * Opens the reward panel with made-up pages, one button for each kind of prize. The catalogs are
 * filled from the built-in tables when the component is created, as several samples look up their
 * picture names there. A page is built only when its button is pressed, and is then passed to the
 * panel as a list of one. Most pages come from Sample, often with names that Keys has read from a
 * catalog; gold and silver fill in their page directly.
 */
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/tutorials/ItemPacks.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "offline/tables/LocalCatalog.h"
#include "progression/UI_RewardPanelAuraParameters.h"
#include "protocol/user/GivePrize.h"
#include "tools/scenes/ActionButtons.h"

using Page = UI_RewardPanelAuraParameters;

namespace {

// A page whose pictures also fly to the bag at the end.
Page Sample(RewardType type, const char* title, const char* amount, std::vector<std::string> keys) {
    // nameImage gets a copy of the keys here, before the loop moves the strings out of them.
    Page page{.typeReward = type, .title = title, .amount = amount, .nameImage = keys};
    for (std::string& key : keys) {
        page.animationItemData.push_back({.itemName = std::move(key)});
    }
    return page;
}

// Reads one text field, given as a pointer to member, from the rows first to last, both included.
// Rows that the catalog doesn't have are skipped, so the result can be shorter than the range.
template<class Catalog, class Field>
std::vector<std::string> Keys(const Catalog& catalog, Field field, int first, int last) {
    std::vector<std::string> keys;
    for (int i = first; i <= last; ++i) {
        if (const auto* row = catalog.GetItemByIndex(i)) keys.push_back(row->*field);
    }
    return keys;
}

Page Gold() {
    const UserInformation& player = GameData::userInformation();
    // The new total comes first, then the change: a player with 250 coins gets 350 and 100. The
    // same numbers go to GivePrize and to the page. The other samples only build a page and give
    // nothing.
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
        // Icon 0 belongs to row 3, icon 1 to row 4, and so on. This relies on the 3 being the
        // first row in the call of Keys above, and on all three rows being in the catalog.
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
    // Replaces the pictures that Sample has set: the page shows one picture of the pack, while the
    // items in it still fly one by one.
    page.nameImage = {"PackItem_" + std::to_string(Pack)};
    return page;
}

Page Silver() {
    return {.typeReward = RewardType::SILVER,
            .title = "Welcome",
            .amount = "500",
            .nameImage = {"UI_Bank_Silver_2"}};
}
Page Components() {
    return Sample(RewardType::COMPONENTS, "Awesome!", "New Components!",
                  Keys(GameData::componentCatalog(), &ComponentCatalogItem::namePrefab, 0, 4));
}
Page Item() {
    return Sample(RewardType::OBJECTS, "Awesome!", "New Item!", {"snapshotItem_Lamp_a"});
}
// The range 4 to 4 holds a single row, so there is one picture.
Page Textures() {
    return Sample(RewardType::TEXTURES, "Awesome!", "New Pattern!",
                  Keys(GameData::textureCatalog(), &TextureCatalogItem::nameSnaphsot, 4, 4));
}
Page Colors() {
    return Sample(RewardType::COLORS, "Awesome!", "New Color!",
                  Keys(GameData::colorCatalog(), &ColorCatalogItem::colorString, 15, 15));
}

// The prize screen with a sample of each kind of prize, without a server.
class OpenRewardTemporal : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_buttons", _buttons); }

protected:
    void OnCreated() override {
        // The && stops at the first catalog that fails, and those after it are not initialized.
        // The error is logged once and the buttons still appear.
        const bool known =
            GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()) &&
            GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors()) &&
            GameData::textureCatalog().Initialize(LocalCatalog::GetCatalogTextures()) &&
            GameData::stickerCatalog().Initialize(LocalCatalog::GetCatalogStickers()) &&
            GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents());
        if (!known) engine::LogError("The built-in catalogs cannot be used");
    }
    void OnStarted() override {
        // Holds functions instead of finished pages, so that Gold, for example, reads the player's
        // coins at the moment of the press.
        static constexpr std::pair<const char*, Page (*)()> Samples[] = {
            {"Gold", Gold},         {"Silver", Silver},    {"Component", Components},
            {"Item", Item},         {"Sticker", Stickers}, {"ItemPack", ItemPack},
            {"Textures", Textures}, {"Color", Colors},
        };
        std::vector<Action> actions;
        for (const auto& [name, make] : Samples) {
            // Copies the function pointer into the action, which is called long after this loop
            // has ended.
            const auto open = [make = make] {
                UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA,
                                                                std::vector<Page>{make()});
            };
            actions.push_back({name, {this, open}});
        }
        AddButtons(*_buttons, actions);
    }

private:
    engine::Ref<engine::SceneObject> _buttons;
};

} // namespace

ENGINE_COMPONENT(OpenRewardTemporal);
