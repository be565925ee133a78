/*
 * Checks the counters for coins, energy and experience. Gains run up over time, while losses,
 * foreign changes and interrupted animations must leave the right number at once or at the end.
 * Values arrive as server messages, and the tests step the world to read the labels before, during
 * and after a run. A level gain also blocks the room until its animation is over.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "protocol/Deliver.h"
#include "protocol/user/GivePrize.h"
#include "protocol/user/Prizes.h"
#include "protocol/user/UserStatistics.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "support/AnalyticsCapture.h"

using namespace engine;
using testing::ElementsAre;

class HoldersTest : public RoomHudTest {
protected:
    HoldersTest() {
        // Set before entering the room, so that the counters start from these values.
        GameData::userInformation().level = 1;
        GameData::userInformation().experience = 190; // the next level needs 200
        Enter(2);
    }

    static void Change(UserStatistic statistic, int value, int variation,
                       const std::string& user = GameData::userInformation().userId) {
        // The value is the new total and the variation is how much of it is new.
        Deliver(IncomingChangeAvatarStatistic({{{user, statistic, value, variation}}}));
    }
    static void AddExperience(int level, int experience) {
        const std::string& me = GameData::userInformation().userId;
        AddedExperience added;
        added.listUserStatisticInformation = {{me, UserStatistic::EXPERIENCE, experience},
                                              {me, UserStatistic::LEVEL, level}};
        Deliver(IncomingAddExperience(std::move(added)));
    }
    std::string Level() { return TextOf("_txtLevel") + ": " + TextOf("_txtExperience"); }
    static bool IsBlocked() {
        return UI_SystemManager::Instance().IsElementOpen(UI_ElementType::BLOCKER_PANEL);
    }
};

TEST_F(HoldersTest, NumbersRunUpAndFallAtOnce) {
    const auto gold = [this] { return TextOf("_holderGoldCoins/_txtCoins"); };
    Change(UserStatistic::COINS, 1'234'567, 1000);
    // The run starts at the total less the gain: 1,234,567 - 1,000. It is still under way after
    // one second and over after three.
    EXPECT_EQ(gold(), "1,233,567");
    Step(1);
    EXPECT_GT(gold(), "1,233,567");
    EXPECT_LT(gold(), "1,234,567");
    Step(2);
    EXPECT_EQ(gold(), "1,234,567");
    Change(UserStatistic::COINS, 7, -1'234'560);
    EXPECT_EQ(gold(), "7");
    Change(UserStatistic::COINS, 99, 0, "another");
    EXPECT_EQ(gold(), "7");
    Change(UserStatistic::COINS, 107, 100);
    // The loss arrives while the label is still on its way from 7 to 107. It must end at 57, and
    // the earlier run may not carry it on to 107.
    Change(UserStatistic::COINS, 57, -50);
    Step(3);
    EXPECT_EQ(gold(), "57") << "spent before it was counted";

    // Energy above the maximum of 100 is shown as full.
    Change(UserStatistic::ENERGY, 130, 0);
    EXPECT_EQ(TextOf("_txtEnergyCoins"), "100/100");
    Change(UserStatistic::ENERGY, 0, 0);
    EXPECT_EQ(TextOf("_txtEnergyCoins"), "0/100");
    EXPECT_FALSE(IsShown("holderEnergy/_bar"));
}

TEST_F(HoldersTest, WhatNobodyShowsRunsUpByItself) {
    const std::string before = TextOf("_holderGoldCoins/_txtCoins");
    const UserInformation& me = GameData::userInformation();
    GivePrize({.listUserStatisticInformation = {{me.userId, UserStatistic::COINS, 777, 50}}});
    // The prize changes the data, but the label holds back for whoever presents the prize. It
    // gives up waiting somewhere between 9 and 13 seconds.
    Step(9);
    EXPECT_EQ(TextOf("_holderGoldCoins/_txtCoins"), before) << "somebody may still show it";
    Step(4);
    EXPECT_EQ(TextOf("_holderGoldCoins/_txtCoins"), "777");
}

TEST_F(HoldersTest, ExperienceRunsOverTheEndOfALevel) {
    AnalyticsCapture analytics;
    EXPECT_EQ(Level(), "1: 190/200");
    // From 190 of 200, this means 10 points to fill level 1 and 15 more in level 2. The stored
    // level changes at once, while the label takes its time.
    AddExperience(2, 15);
    EXPECT_TRUE(IsBlocked());
    EXPECT_EQ(GameData::userInformation().level, 2);
    EXPECT_THAT(analytics.events(), ElementsAre("custom_level_up", "custom_level_up_level_02"));
    // The back key must have no effect while the room is blocked.
    world.System<Input>().FeedKey(Key::Back);
    Step(3);
    ASSERT_EQ(world.sceneName(), "RoomScene") << "what the level brings is still to be shown";
    EXPECT_EQ(Level(), "2: 15/300");
    EXPECT_FALSE(IsBlocked());

    // The next gain cuts short the animation of the last one, and unblocks the room.
    AddExperience(3, 0);
    Step(0.3f);
    AddExperience(3, 20);
    EXPECT_FALSE(IsBlocked());
    Step(3);
    EXPECT_EQ(Level(), "3: 20/300");

    AddExperience(4, 0);
    // Hiding the counters in mid-animation has to lift the block right away, so no step comes
    // before the check.
    room().GetRoomUIReferences()->HideCanvasUI();
    EXPECT_FALSE(IsBlocked()) << "nobody is left to let go of it";
}
