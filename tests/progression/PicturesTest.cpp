/*
 * Draws seven kinds of prize and one gift on each screen shape, and saves a picture at chosen
 * moments of their way through the reward panel. No picture is compared with another; they are
 * there to be looked at. The helpers build a bundle and its items, and the test opens the panel
 * with them, steps the time and shoots. One world serves the whole run, so each round waits for
 * its rewards to leave before the next one opens.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/TaskBagItem.h"
#include "progression/UI_RewardPanelAuraManager.h"

#include <cstdlib>
#include <filesystem>

using namespace engine;

// PRIZE_PICTURES=folder draws the prizes into that folder.
class PrizePictures : public RoomHudTest {
protected:
    using Page = UI_RewardPanelAuraParameters;

    // Both statistic rows go in whatever the type is, and the type decides what the panel shows.
    // The last two numbers of a row are the new total and the gain: 4705 coins after winning 150.
    PrizeBundleData Prize(RewardType type, BagItems items) {
        return {.taskRewardType = type,
                .indexGiftAnimation = -1,
                .listUserStatisticInformation = {{"1", UserStatistic::COINS, 4705, 150},
                                                 {"1", UserStatistic::SILVER_COINS, 691, 25}},
                .listBagItems = std::move(items)};
    }
    template<class Item, class Catalog>
    BagItems First(const Catalog& catalog, int count) {
        BagItems items;
        // Starts at row 5, so a count of 5 takes rows 5 to 9. The catalog needs at least count + 5
        // rows, because each row is dereferenced straight away.
        for (int i = 0; i < count; ++i) {
            items.push_back(std::make_shared<Item>(*catalog.GetItemByIndex(i + 5)));
        }
        return items;
    }
    BagItems Components(int count) {
        BagItems items;
        for (int i = 0; i < count; ++i) {
            items.push_back(std::make_shared<ComponentBagItem>(
                *GameData::componentCatalog().GetItemByIndex(i), 3));
        }
        return items;
    }
};

TEST_F(PrizePictures, Pictures) {
    const char* folder = std::getenv("PRIZE_PICTURES");
    // Skips before the folder is made, so an ordinary run writes nothing to the disk.
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);
    InitLanguages::Load(ContentPath("language"));
    ASSERT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
    ASSERT_TRUE(GameData::taskCatalog().Initialize(LocalCatalog::GetCatalogTasks()));

    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        Enter(2);
        const std::string start = std::string(folder) + "/" + shape.name + "_";
        const std::string title = Qelm_Language::GetTextByKey("generic.label.awesome");

        PrizeBundleData components = Prize(RewardType::COMPONENTS, Components(3));
        // One entry for each of the three items, in the same order. The amounts differ on purpose
        // from the 3 that each item holds, so the cards show different numbers.
        components.listStructItemData = {{.amount = 3}, {.amount = 12}, {.amount = 1}};
        const PrizeBundleData prizes[] = {
            Prize(RewardType::GOLD, {}),
            components,
            Prize(RewardType::COLORS, First<ColorBagItem>(GameData::colorCatalog(), 1)),
            Prize(RewardType::TEXTURES, First<TextureBagItem>(GameData::textureCatalog(), 5)),
            Prize(RewardType::STICKERS, First<StickerBagItem>(GameData::stickerCatalog(), 2)),
            Prize(RewardType::ITEM_PACK, {}),
            Prize(RewardType::WALL_STICKER_PARTS, {}),
        };
        for (const PrizeBundleData& prize : prizes) {
            const std::string name = start + std::string(EnumName(prize.taskRewardType));
            UI_RewardPanelAuraManager::OpenFromPrizeBundleData({prize}, title,
                                                               {.showClaimButton = true});
            Step(1);
            Shoot(name + ".png");
            Tap("_btnClaim");
            Step(0.8f);
            Shoot(name + "_flies.png");
            // Gives the flying rewards time to arrive, so that they don't appear in the next
            // prize's pictures.
            Step(4);
        }

        Page page = *Page::Of(Prize(RewardType::SILVER, {}), title);
        auto task = std::make_shared<TaskBagItem>(*GameData::taskCatalog().GetItem(14), "7");
        // The page is made from an empty silver prize and then filled by hand, because a bundle
        // from Prize() brings no task, gift or tap to continue.
        task->parameterId = 1000;
        page.taskBagItem = task;
        page.nameImage = {"UI_SilverCoins_3"};
        page.amount = "25";
        page.indexGift = 1;
        page.tapToContinue = true;
        UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA,
                                                        std::vector<Page>{page});
        Step(2.8f);
        Shoot(start + "gift1.png");
        Step(1.6f);
        Shoot(start + "gift2.png");
        Tap("_fadePanel");
        // Eight shots 0.3 seconds apart follow the opening of the gift for 2.4 seconds after the
        // tap.
        for (int i = 0; i < 8; ++i) {
            Step(0.3f);
            Shoot(start + "open" + std::to_string(i) + ".png");
        }
        Step(4);
    }
}
