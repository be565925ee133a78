/*
 * Plays a player's way along the level track: opening it by hand, reaching a level, taking the
 * reward and reading the messages that follow. EnterAtLevel sets the starting point, ReachLevel
 * delivers the server's answer, and the tests then step the time and look at the cards. The track
 * reports each closing with an item id, which the fixture collects, so tests can tell both that it
 * closed and for which level. Tests that run several rounds clear that list between them.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ZarvelTrackBag.h"
#include "engine/ui/Button.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"
#include "progression/track/UI_LeavesEffectManager.h"
#include "progression/track/UI_ZarvelTrackCardController.h"
#include "progression/track/UI_ZarvelTrackManager.h"
#include "protocol/Deliver.h"

#include <cstdlib>
#include <filesystem>

using namespace engine;

// A player in his room, who has reached a level that the test chooses.
class TrackTest : public RoomHudTest {
protected:
    TrackTest() {
        EXPECT_TRUE(GameData::zarvelTrackCatalog().Initialize(
            LocalCatalogZarvelTrack::GetCatalogZarvelTrack()));
        UI_ZarvelTrackManager::OnZarvelTrackClose += {&closed, &Closed::Hear};
    }

    // Builds the track bag anew for this level, so a loop can call it again and a step that was
    // completed in an earlier round is open once more. Level and bag are set before the room is
    // entered.
    void EnterAtLevel(int level) {
        GameData::userInformation().level = level;
        GameData::zarvelTrackBag().Initialize(LocalBag::GetBagZarvelTrack(level));
        Enter(0);
    }
    // Brings the level and nothing else, neither items nor coins. It takes the same way as an
    // answer from the server, so the track opens by itself.
    void ReachLevel(int level) {
        AddedExperience added;
        added.listUserStatisticInformation = {{"1", UserStatistic::EXPERIENCE, 0},
                                              {"1", UserStatistic::LEVEL, level}};
        Deliver(IncomingAddExperience(added));
    }

    // Taps until every reward on the screen has been taken.
    void TakeReward() {
        const auto isShown = [] {
            return UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA);
        };
        // Does nothing if no reward is open, so it may be called at a guess. The limit of ten taps
        // makes a panel that never closes fail the test instead of hanging it.
        for (int i = 0; i < 10 && isShown(); ++i) {
            Tap("UI_ZarvelTrackManager"); // whatever lies over its middle
            Step(1);
        }
        EXPECT_FALSE(isShown());
    }

    UI_ZarvelTrackManager& track() { return The<UI_ZarvelTrackManager>("UI_ZarvelTrackManager"); }
    // The levels of the cards that are whole on the screen, from the left.
    std::vector<int> Shown() {
        const Rect screen{Vec2(0), world.System<Screen>().size()};
        std::vector<int> levels;
        for (const auto& card : track().cards()) {
            // A card that is cut off by either edge is left out. Callers read the first or second
            // entry directly, so that many cards must fit on the screen.
            const Rect rect = card.GetComponent<RectTransform>()->ScreenRect();
            if (rect.min.x >= screen.min.x && rect.max.x <= screen.max.x)
                levels.push_back(card.itemData()->objCat->level);
        }
        return levels;
    }

    struct Closed : Trackable {
        // A list instead of a flag, so that a second closing or a wrong id shows up too. The id is
        // -1 if the player had opened the track himself.
        std::vector<int> with;
        void Hear(int idItem) { with.push_back(idItem); }
    } closed;
};

TEST_F(TrackTest, OpensBehindLeavesAtThePlayersLevelAndScrollsBothWays) {
    EnterAtLevel(20);
    Tap("holderExperience");
    EXPECT_TRUE(IsShown("UI_LeavesEffectManager/container"));
    EXPECT_FALSE(track().isOpen()) << "the leaves are not in yet";
    Step(2);
    EXPECT_TRUE(track().isOpen());
    EXPECT_FALSE(IsShown("UI_LeavesEffectManager/container"));
    // Opened by hand, the track puts the player's level first from the left. After a new level
    // that card comes second.
    EXPECT_EQ(Shown().front(), 20);

    // Moves the finger in ten equal steps, one per frame, since a single jump would not look like
    // a drag. From 200 to 1100 that is 90 a step: 290, 380 and so on. The two seconds at the end
    // let the scrolling come to rest.
    const auto swipe = [this](float from, float to) {
        auto& input = world.System<Input>();
        input.FeedTouch(0, Touch::Phase::Began, {from, 350});
        for (int i = 1; i <= 10; ++i) {
            input.FeedTouch(0, Touch::Phase::Moved, {from + (to - from) * i / 10.0f, 350});
            Step(Frame);
        }
        input.FeedTouch(0, Touch::Phase::Ended, {to, 350});
        Step(2);
    };
    // Dragging to the right brings lower levels into view, dragging to the left higher ones.
    swipe(200, 1100);
    EXPECT_LT(Shown().front(), 18);
    for (int i = 0; i < 5; ++i) {
        swipe(1100, 100);
    }
    EXPECT_GT(Shown().front(), 25);

    world.System<Input>().FeedKey(Key::Back);
    Step(0.1f);
    EXPECT_FALSE(track().isOpen());
    EXPECT_THAT(closed.with, testing::ElementsAre(-1));
}

TEST_F(TrackTest, WhatANewLevelBringsIsThePlayersAtOnce) {
    EnterAtLevel(5);
    ColorCatalogItem& color = *GameData::colorCatalog().GetItemByIndex(7);
    GameData::colorBag().Initialize({});
    AddedExperience added;
    added.listUserStatisticInformation = {{"1", UserStatistic::EXPERIENCE, 3},
                                          {"1", UserStatistic::LEVEL, 6},
                                          {"1", UserStatistic::COINS, 777, 50}};
    added.listBagItems = {std::make_shared<ColorBagItem>(color)};
    Deliver(IncomingAddExperience(added));
    // Checked before any step of the world: the level, the coins and the color must not wait for
    // the screen that shows them.
    EXPECT_EQ(GameData::userInformation().level, 6);
    EXPECT_EQ(GameData::userInformation().coins, 777);
    EXPECT_TRUE(GameData::colorBag().GetItemById(color.idItem));
    Step(9);
    TakeReward();
    // The color is in the bag since the answer came. Taking the reward on the screen must only
    // show it, not add it again.
    EXPECT_FALSE(log.Has("ColorBag")) << "it is given once";
}

// The gift of level 11 is a hat; players who have it already get coins instead.
TEST_F(TrackTest, WhoHasTheGiftSeesTheCoinsThatHeGetsForIt) {
    EnterAtLevel(10);
    AddedExperience added;
    added.listUserStatisticInformation = {{"1", UserStatistic::EXPERIENCE, 0},
                                          {"1", UserStatistic::LEVEL, 11},
                                          {"1", UserStatistic::COINS, 400, 200}};
    Deliver(IncomingAddExperience(added));
    Step(9);
    // The title names the gain of 200, not the new total of 400.
    EXPECT_EQ(TextOf("UI_RewardPanelAuraManager/_txtTitle"), "200 gold coins");
}

TEST_F(TrackTest, ANewLevelIsShownToItsEndBeforeThePlayerCanLeave) {
    struct Case {
        int level;
        std::vector<const char*> messages; // the beginning of each
    };
    for (const Case& c : {Case{2, {"You’ve reached a new level", "Place items"}}, Case{6, {}},
                          Case{3, {"There’s more to craft now"}}, Case{15, {}},
                          Case{23, {"Now every part of a wall can have its own color"}}}) {
        SCOPED_TRACE(c.level);
        EnterAtLevel(c.level - 1);
        closed.with.clear();
        const auto step = GameData::zarvelTrackBag().GetElementByLevel(c.level);
        // If the step were complete already, the same check after the new level would prove
        // nothing.
        ASSERT_FALSE(step->IsComplete());
        ReachLevel(c.level);
        Step(5);
        ASSERT_TRUE(track().isOpen());
        EXPECT_EQ(Shown()[1], c.level);
        EXPECT_TRUE(step->IsComplete());
        // Neither the Back key nor the close button may end the track while the new level is being
        // shown.
        world.System<Input>().FeedKey(Key::Back);
        Tap("UI_ZarvelTrackManager/_btnClose");
        EXPECT_TRUE(track().isOpen());

        Step(3);
        TakeReward();
        Step(4);
        for (const char* message : c.messages) {
            ASSERT_TRUE(IsShown("UI_MsgPanelManager/container"));
            EXPECT_THAT(TextOf("UI_MsgPanelManager/_txtDescription"), testing::StartsWith(message));
            // Compares pointers, not texts, which works because both come from the same vector.
            // Only level 2 has two messages: its first leads on with the next button, and a last
            // or single one is closed in the middle.
            const bool isFirst = c.messages.size() > 1 && message == c.messages.front();
            Tap(isFirst ? "UI_MsgPanelManager/_btnNext" : "UI_MsgPanelManager/_btnCloseCenter");
            Step(1);
        }
        // Levels 6 and 15 have no messages, so there the track has to close by itself once the
        // reward is taken.
        EXPECT_FALSE(track().isOpen());
        EXPECT_FALSE(IsShown("UI_ZarvelTrackManager/container"));
        EXPECT_THAT(closed.with, testing::ElementsAre(step->objCat->idItem));
    }
}

// This happens on servers where levels come quickly.
TEST_F(TrackTest, TheNextLevelMayComeWhileOneIsShown) {
    // Three moments of the first level's screen at which the second one comes in, each in a round
    // of its own.
    for (const float passed : {2.5f, 6.5f, 8.5f}) {
        SCOPED_TRACE(passed);
        EnterAtLevel(5);
        closed.with.clear();
        ReachLevel(6);
        Step(passed);
        ReachLevel(7);
        // Waits for the closing without knowing when a reward appears, and gives up after twenty
        // rounds.
        for (int i = 0; i < 20 && closed.with.empty(); ++i) {
            Step(1);
            TakeReward();
        }
        EXPECT_FALSE(track().isOpen());
        // One closing only, for level 7: level 6 must not report an end of its own.
        EXPECT_THAT(
            closed.with,
            testing::ElementsAre(GameData::zarvelTrackBag().GetElementByLevel(7)->objCat->idItem));
        EXPECT_EQ(GameData::userInformation().level, 7);
    }
}

// More experience at once cuts the new level's screen short. At level 3 the store has more.
TEST_F(TrackTest, WhatANewLevelOpensIsOpenEvenIfItsScreenNeverCame) {
    EnterAtLevel(2);
    ReachLevel(3);
    // Comes without a step in between and brings no new level, so the screen for level 3 is
    // dropped. What that level opens must still count, which the bag shows as object level 2.
    ReachLevel(3);
    Step(10);
    EXPECT_FALSE(track().isOpen());
    EXPECT_EQ(GameData::zarvelTrackBag().GetCurrentLevel(RewardType::OBJECT_LEVEL), 2);
}

// TRACK_PICTURES=folder draws everything into that folder.
TEST_F(TrackTest, Pictures) {
    const char* folder = std::getenv("TRACK_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);
    int shots = 0;
    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        for (const char* language : {"EN", "DE"}) {
            Qelm_Language::SetCurrentLanguage(language);
            const std::string start = std::string(folder) + "/" + shape.name + "_" + language + "_";
            // These rounds open the track by hand; the pictures of a new level follow below.
            for (const int level : {1, 6, 11, 21, 33, 110}) {
                EnterAtLevel(level);
                Tap("holderExperience");
                Step(4);
                Shoot(start + std::to_string(level) + ".png");
            }
            EnterAtLevel(2);
            ReachLevel(3);
            // The waits add up, so the shots fall 2.6, 4.0, 5.6, 6.4, 9.3 and 11.8 seconds after
            // the new level. The counter runs on over languages and shapes, and its remainder by 6
            // names the files up0 to up5 each time.
            for (const float at : {2.6f, 1.4f, 1.6f, 0.8f, 2.9f, 2.5f}) {
                Step(at);
                Shoot(start + "up" + std::to_string(shots++ % 6) + ".png");
            }
        }
    }
}
