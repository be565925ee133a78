/*
 * Checks how the reward panel goes from page to page on taps, the Back key and time, and when it
 * reports its end. Show gives the prizes to the player first and opens the panel second, so the
 * balance has already changed while the pages are still on the screen. The panel's callback adds
 * to a counter that the tests compare with the number of Show calls. The last two tests look at
 * the pages themselves: whether catalog rows have pictures, and which pictures and flying items a
 * reward type leads to.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectBagItem.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/user/GivePrize.h"
#include "rooms/bag/ItemPicture.h"

#include <algorithm>

using Page = UI_RewardPanelAuraParameters;
using testing::ElementsAre;
using testing::IsEmpty;

class PrizeScreenTest : public RoomHudTest, public engine::Trackable {
protected:
    // The component catalog must be filled before Components can look up its rows, and the bag
    // starts empty whatever ran earlier.
    PrizeScreenTest() {
        EXPECT_TRUE(GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents()));
        GameData::componentBag().Initialize({});
        Enter(0);
    }

    // The total is worked out from the balance at the moment of the call: with 100 coins,
    // Gold(150) carries a total of 250 and a gain of 150. Two of them made before either is given
    // would both start from the same balance.
    static PrizeBundleData Gold(int coins) {
        const UserInformation& me = GameData::userInformation();
        return {.taskRewardType = RewardType::GOLD,
                .indexGiftAnimation = -1,
                .listUserStatisticInformation = {
                    {me.userId, UserStatistic::COINS, me.coins + coins, coins}}};
    }
    // The size of the list so far serves as the next component id, so {3, 12} means three of id 0
    // and twelve of id 1. The amount goes into both lists, which must stay in step.
    static PrizeBundleData Components(std::initializer_list<int> amounts) {
        PrizeBundleData prize{.taskRewardType = RewardType::COMPONENTS, .indexGiftAnimation = -1};
        for (const int amount : amounts) {
            const int id = static_cast<int>(prize.listBagItems.size());
            prize.listBagItems.push_back(std::make_shared<ComponentBagItem>(
                *GameData::componentCatalog().GetItem(id), amount));
            prize.listStructItemData.push_back({ItemType::COMPONENT, id, amount});
        }
        return prize;
    }
    // Without a gift the first page appears at once; with one, the gift hides the page until it is
    // tapped. The callback comes once for the whole call, however many prizes it holds.
    void Show(const std::vector<PrizeBundleData>& prizes, std::optional<int> gift = {}) {
        std::ranges::for_each(prizes, GivePrize); // the server's answer does the same
        UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
            prizes, "Hooray", {.indexGift = gift, .callback = {this, &PrizeScreenTest::CountEnd}});
    }
    void CountEnd(const Page&) { ++ends; }
    void TapScreen() { Tap("UI_RewardPanelAuraManager/_fadePanel"); }
    bool IsOpen() {
        return UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA);
    }
    std::string Amount() { return TextOf("UI_RewardPanelAuraManager/_txtAmount"); }

    int ends = 0;
};

TEST_F(PrizeScreenTest, ShowsPageAfterPage) {
    const int coins = GameData::userInformation().coins;
    Show({Gold(150), Components({3, 12})});
    // This tap must not count. If it claimed the first page, the Back key below could already end
    // the second one, and ends would no longer be 0.
    TapScreen(); // still appearing
    Step(1);
    // The bundle still carries the old total, coins + 150. If the panel wrote that total when the
    // page is claimed, the purchase would be undone; the balance has to stay at 150 - 20 = 130
    // above the start.
    GameData::userInformation().coins -= 20; // bought something
    world.System<engine::Input>().FeedKey(engine::Key::Back);
    Step(0.8f);
    EXPECT_EQ(GameData::userInformation().coins, coins + 130);
    EXPECT_EQ(ends, 0);
    // The second page needs this time to appear. Its two components take the left and the right
    // card, and the right one is the stack of 12.
    Step(2);
    EXPECT_TRUE(IsShown("UI_RewardPanelAuraManager/left"));
    auto* badge = Object("UI_RewardPanelAuraManager/right").FindBelow("_txtBadge");
    EXPECT_EQ(badge->GetComponent<engine::Label>()->shownText(), "x12");

    TapScreen();
    Step(0.8f);
    // Two pages but one end, because both prizes came in the same Show.
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(IsOpen());
    EXPECT_FALSE(IsShown("UI_RewardPanelAuraManager/left")) << "it has flown away";
    // By now the flying pictures must have been removed from their container, and the counter in
    // the room must show the real balance, not the total from the bundle.
    Step(5);
    EXPECT_THAT(Object("_containerMovingItems").children(), IsEmpty());
    EXPECT_EQ(TextOf("_holderGoldCoins/_txtCoins"), Qelm_Utils::GetNumberWithGroups(coins + 130));
}

TEST_F(PrizeScreenTest, MorePrizesThanThereAreCardsDisappearAsWell) {
    // Six components are more than the cards can show. Half a second after the tap the whole
    // controller must have shrunk below a tenth of its size, so that nothing of them stays behind.
    Show({Components({1, 1, 1, 1, 1, 1})});
    Step(2);
    EXPECT_TRUE(IsShown("UI_RewardPanelAuraManager/left"));
    TapScreen();
    Step(0.5f);
    EXPECT_LT(Object("UI_RewardPanelAuraManager/_imgRewardController").localScale().x, 0.1f);
}

TEST_F(PrizeScreenTest, KeepsPrizesThatComeWhileOthersAreShown) {
    const int coins = GameData::userInformation().coins;
    Show({Gold(10)});
    Step(1);
    // The panel is still open here, so the new page has to wait behind the first. Each Show has
    // its own callback, hence two taps, two ends and 10 + 30 coins.
    Show({Gold(30)});
    for (int page = 0; page < 2; ++page) {
        TapScreen();
        Step(3);
    }
    EXPECT_EQ(GameData::userInformation().coins, coins + 40);
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(IsOpen());
}

TEST_F(PrizeScreenTest, StartsAnewAfterItWasClosedFromOutside) {
    Show({Gold(10)});
    Step(2);
    UI_SystemManager::Instance().Close(UI_ElementType::REWARD_PANEL_AURA);
    // The page of the first Show must not come back in front of this one: a single tap is enough
    // to close the panel, and there is one end in all.
    Show({Gold(30)});
    Step(2);
    TapScreen();
    Step(1);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(PrizeScreenTest, OpensTheGiftWithTheFirstTap) {
    Show({Gold(10)}, 2);
    Step(2);
    EXPECT_TRUE(IsShown("UI_RewardPanelAuraManager/gift2"));
    EXPECT_FALSE(IsShown("UI_RewardPanelAuraManager/_itemController"));
    TapScreen();
    Step(2);
    EXPECT_FALSE(IsShown("UI_RewardPanelAuraManager/gift2"));
    EXPECT_TRUE(IsShown("UI_RewardPanelAuraManager/_itemController"));
    // No second tap is made: once the gift is open, the page finishes by itself and reports its
    // end.
    Step(3);
    EXPECT_EQ(ends, 1);
}

TEST_F(PrizeScreenTest, ClosesByItselfWhenThePageSaysSo) {
    // Made without Show, since Show has no way to set the time. Nothing is given to the player
    // here and no callback is set.
    Page page = *Page::Of(Gold(10), "Hooray");
    page.autoClaimTime = 0.5f;
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA,
                                                    std::vector<Page>{page});
    // Still open after 0.8 seconds although the page asks for 0.5, so the panel's life is longer
    // than that time alone. It must be gone after 1.8.
    Step(0.8f);
    EXPECT_TRUE(IsOpen());
    Step(1);
    EXPECT_FALSE(IsOpen());
}

TEST_F(PrizeScreenTest, GoesOnAtOnceWithNothingToShow) {
    PrizeBundleData silent = Gold(10);
    silent.taskRewardType = RewardType::NO_PAGE;
    // The prize is given but has no page, so the callback must come within this very call, without
    // a step of the world.
    Show({silent});
    EXPECT_EQ(ends, 1);
    // A number is not a list of pages; the panel must stay closed instead of opening empty.
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::REWARD_PANEL_AURA, 7);
    EXPECT_FALSE(IsOpen());
}

TEST_F(PrizeScreenTest, HasAPictureOfEverything) {
    // Takes each row of a catalog, lets own wrap it in a bag item and asks for the page of a prize
    // with that one item. The ASSERT leaves only this lambda, so the catalogs after a failing one
    // are still checked.
    const auto expectPictures = [](RewardType type, const auto& catalog, auto own) {
        for (int i = 0; i < catalog.GetAmountItems(); ++i) {
            const auto page = Page::Of(
                {.taskRewardType = type, .listBagItems = {own(*catalog.GetItemByIndex(i))}}, "");
            ASSERT_TRUE(page);
            EXPECT_TRUE(ItemPicture::Exists(page->nameImage.at(0))) << page->nameImage[0];
        }
    };
    expectPictures(RewardType::OBJECTS, GameData::objectCatalog(), [](ObjectCatalogItem& row) {
        return std::make_shared<ObjectBagItem>(row, "1", row.materialInstance,
                                               row.extraPropsDefault);
    });
    // The row arrives as a reference, and decay_t strips it so that the item template gets the
    // plain row type. The same holds for paint.
    const auto single = [](auto& row) {
        return std::make_shared<SingleItem<std::decay_t<decltype(row)>>>(row);
    };
    const auto paint = [](auto& row) {
        return std::make_shared<PaintItem<std::decay_t<decltype(row)>>>(row);
    };
    for (int section = 0; section < BodySectionCount; ++section) {
        expectPictures(
            RewardType::BODY_PARTS,
            GameData::bodyPartsCatalogManager().GetBodyPartCatalog(BODY_SECTION(section)), single);
    }
    expectPictures(RewardType::EMOJI, GameData::emojiCatalog(), single);
    expectPictures(RewardType::ANIMATIONS, GameData::animationCatalog(), single);
    expectPictures(RewardType::STICKERS, GameData::stickerCatalog(), paint);
    expectPictures(RewardType::TEXTURES, GameData::textureCatalog(), paint);
    expectPictures(RewardType::COMPONENTS, GameData::componentCatalog(),
                   [](auto& row) { return std::make_shared<ComponentBagItem>(row, 1); });
}

// Needs the catalogs and a world but no room, because Page::Of builds a page without opening the
// panel.
TEST(PrizePageTest, ShowsEachRewardByItsPictures) {
    engine::World world;
    ReadCatalogs();
    ObjectCatalogItem& chair = *GameData::objectCatalog().GetItemByPrefabName("Chair_j");
    ColorCatalogItem& color = *GameData::colorCatalog().GetItemByIndex(0);
    const BagItems items{std::make_shared<ObjectBagItem>(chair, "1", chair.materialInstance,
                                                         chair.extraPropsDefault),
                         std::make_shared<ColorBagItem>(color)};
    struct Case {
        RewardType type;
        const char* picture; // null: the prize screen leaves it out
        std::size_t flying;
    };
    // All cases get the same two items, so the type alone decides: OBJECTS takes the chair, COLORS
    // the color, and GOLD lets neither fly. EMOJI has no page here because neither item is an
    // emoji. PackItem_3 gets its number from packIndex, and 99 stands for a type that the code
    // doesn't know.
    for (const Case& each :
         {Case{RewardType::GOLD, "UI_Bank_Gold_2", 0},
          Case{RewardType::OBJECTS, "snapshotItem_Chair_j", 1},
          Case{RewardType::ITEM_PACK, "PackItem_3", 1},
          Case{RewardType::COLORS, color.colorString.c_str(), 1},
          Case{RewardType::TEXTURE_LEVEL, "Bag_Icon_Textures", 1},
          Case{RewardType::WALL_SOCLES, "UI_WallsSectorsSocles", 0},
          Case{RewardType::EMOJI, nullptr, 0}, Case{RewardType::NO_PRIZE, nullptr, 0},
          Case{static_cast<RewardType>(99), nullptr, 0}}) {
        SCOPED_TRACE(static_cast<int>(each.type));
        const auto page =
            Page::Of({.taskRewardType = each.type, .packIndex = 3, .listBagItems = items}, "");
        ASSERT_EQ(page.has_value(), each.picture != nullptr);
        // The check above has already passed, so a case without a picture is finished here and has
        // no page to read.
        if (!page) continue;
        EXPECT_THAT(page->nameImage, ElementsAre(each.picture));
        EXPECT_EQ(page->animationItemData.size(), each.flying);
    }
}
