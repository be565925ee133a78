/*
 * Checks how dropped prizes are laid out, walked into, collected and cleared away in the forest.
 * The tests play the server: they deliver messages about drops and count the collect requests that
 * come back. Walking into a drop merely asks for it; Collected delivers the answer that hands out
 * the prize. The timestamp in a drop's data serves as its name here, so Lying can tell which drops
 * are left.
 */
#include "outside/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "outside/seasons/DropSystemForestManager.h"
#include "outside/seasons/GenericDropSystemController.h"
#include "protocol/dropSystem/Drops.h"

using engine::Vec3;

class DropsTest : public ForestTest {
protected:
    // The arguments are not in the order of the struct, where energy comes before time. The energy
    // is what the player must have to pick the drop up.
    static DropSystemDropInstanceData Drop(int event, const char* model, const char* place,
                                           std::int64_t time, int energy = 0) {
        return {event, 0, model, place, energy, time};
    }

    DropSystemForestManager& manager() { return *forest().GetComponent<DropSystemForestManager>(); }
    std::vector<std::int64_t> Lying() {
        std::vector<std::int64_t> times;
        for (const auto& drop : manager().lying()) {
            times.push_back(drop->dropItem().timestamp);
        }
        return times;
    }
    // Starts 3 units away and gives the world a step there, so that the second step sees the
    // player arrive. Without the first move, a second call in a row would find him standing on the
    // drop already.
    void WalkInto(const GenericDropSystemController& drop) {
        const Vec3 place = drop.object().position();
        me().object().SetPosition(place + Vec3(3, 0, 0));
        Step(0.1f);
        me().object().SetPosition(place);
        Step(0.1f);
    }
    // The coins go to the current player whoever took the drop, so a test can see whether somebody
    // else's prize is applied by mistake. 13 is the new ranking total, not an amount to add: 10
    // becomes 13, not 23.
    void Collected(const std::string& who, const DropSystemDropInstanceData& drop) {
        CollectedDrop collected{who, drop, "Halloween", 13, {}};
        collected.prizeStruct.listStructItemData = {{ItemType::COMPONENT, 11, 1}};
        collected.prizeStruct.listUserStatisticInformation = {
            {GameData::userInformation().userId, UserStatistic::SILVER_COINS, 777, 0}};
        Deliver(IncomingDropItemColect(collected));
    }
};

TEST_F(DropsTest, LieWhereTheServerSaysUntilSomebodyTakesThem) {
    const auto pumpkin = Drop(1, "pumpkinDropSystemPrefab", "dropSeasonal_3", 1);
    Deliver(IncomingDropItemAdd({pumpkin}));
    Deliver(IncomingDropSystemStatus({{pumpkin, Drop(0, "goldChestPrefab", "dropChest_5", 2),
                                       Drop(0, "goldChestPrefab", "dropChest_6", 3),
                                       Drop(1, "pumpkinDropSystemPrefab", "nowhere", 4),
                                       Drop(1, "unheardOf", "dropSeasonal_4", 5)}}));
    // Drop 1 was announced twice but lies there once. Drop 4 has an unknown place and drop 5 an
    // unknown model, so neither is laid out.
    EXPECT_THAT(Lying(), testing::ElementsAre(1, 2, 3));

    Deliver(IncomingDropItemRemove({pumpkin}));
    // Removing a drop that is gone already must change nothing.
    Deliver(IncomingDropItemRemove({pumpkin}));
    Collected("other", Drop(0, "goldChestPrefab", "dropChest_5", 2));
    EXPECT_THAT(Lying(), testing::ElementsAre(3));
    EXPECT_NE(GameData::userInformation().silverCoins, 777) << "another player's prize";
}

TEST_F(DropsTest, WhoWalksToAChestStopsBesideIt) {
    Deliver(IncomingDropItemAdd({Drop(0, "goldChestPrefab", "dropChest_5", 2)}));
    const Vec3 place = manager().lying().front()->object().position();
    me().object().SetPosition(place + Vec3(2, 0, 0));
    Step(0.1f);
    // The avatar's own SetPosition makes him walk there during the next steps, while the one on
    // his object above puts him there at once.
    me().SetPosition(place);
    Step(3);
    EXPECT_EQ(Asked(OutputDropSystemCollect::Id), 1);
    EXPECT_GT(glm::distance(me().object().position(), place), 0.5f);
}

// Each sees the other still on his way, so the server's answer decides who makes room.
TEST_F(DropsTest, OfTwoWhoComeToAChestAtOnceOneMakesRoom) {
    const auto chest = Drop(0, "goldChestPrefab", "dropChest_5", 2);
    Deliver(IncomingDropItemAdd({chest}));
    const Vec3 place = manager().lying().front()->object().position();
    EnteredUser guest;
    guest.avatarData.userInformation.userId = "~";
    guest.avatarData.positionOutside = place + Vec3(2, 0, 0);
    Deliver(IncomingUserEnterRoom(guest));
    auto& other = *room().avatarsManager()->GetAvatar("~");
    me().object().SetPosition(place + Vec3(2, 0, 0));
    Step(0.1f);
    me().SetPosition(place);
    other.SetPosition(place);
    // Waits at most 3 seconds, 60 steps of 0.05, and stops as soon as the player has asked, before
    // any answer has come.
    for (int i = 0; i < 60 && Asked(OutputDropSystemCollect::Id) == 0; ++i) {
        Step(0.05f);
    }
    // Sends the guest to the very spot where the player stands, so the two end up 0.6 apart only
    // if somebody gives way.
    other.SetPosition(me().object().position());
    Collected("~", chest);
    Step(3);
    EXPECT_GT(glm::distance(me().object().position(), other.object().position()), 0.6f);
}

TEST_F(DropsTest, ThePlayerPicksOneUpByWalkingIntoIt) {
    AnalyticsCapture analytics;
    const auto chest = Drop(0, "goldChestPrefab", "dropChest_5", 2, 5);
    Deliver(IncomingDropItemAdd({chest}));
    const GenericDropSystemController& lying = *manager().lying().front();
    room().GetCameraSystem()->SetDirectPosition(lying.object().position());
    Step(1.5f);

    // One short of the 5 that the chest costs, so nothing is asked and the energy panel opens
    // instead.
    GameData::userInformation().energy = 4;
    WalkInto(lying);
    EXPECT_EQ(Asked(OutputDropSystemCollect::Id), 0);
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::ENERGY_PANEL));
    UI_SystemManager::Instance().Close(UI_ElementType::ENERGY_PANEL);
    GameData::userInformation().energy = 5;
    WalkInto(lying);
    // The first request is still unanswered, so walking in again must not send another.
    WalkInto(lying);
    EXPECT_EQ(Asked(OutputDropSystemCollect::Id), 1);
    EXPECT_TRUE(lying.IsActive());
    TakePicture("drop_chest");

    UserRankings& rankings = GameData::userInformation().userRankings;
    rankings.UpdateRanking("Halloween", 10);
    const std::string player = GameData::userInformation().userId;
    Collected(player, chest);
    EXPECT_EQ(GameData::userInformation().silverCoins, 777);
    EXPECT_EQ(rankings.GetAmountByRanking("Halloween"), 13);
    EXPECT_THAT(analytics.events(), testing::Contains("custom_dropSystem_collect_0"));
    Step(1);
    TakePicture("drop_chest_open");
    EXPECT_TRUE(lying.object().isActive()) << "it opens first";
    // That makes 2.2 seconds since the answer, by which time the opened chest has gone.
    Step(1.2f);
    EXPECT_FALSE(lying.object().isActive());

    constexpr int Others = 6; // more than the pool has objects
    for (int i = 0; i < Others; ++i) {
        Deliver(IncomingDropItemAdd({chest}));
        // The list holds just this round's chest, as each round removes its own. The request gets
        // no answer, so an object that is used again must have forgotten that it has already
        // asked.
        WalkInto(*manager().lying().front());
        Deliver(IncomingDropItemRemove({chest}));
    }
    EXPECT_EQ(Asked(OutputDropSystemCollect::Id), 1 + Others);
}

// One of each, for whoever looks at the pictures.
TEST_F(DropsTest, EveryKindCanBeSeen) {
    const char* models[] = {
        "goldChestPrefab",          "silverChestPrefab",         "pumpkinDropSystemPrefab",
        "boneDropSystemPrefab",     "candyDropSystemPrefab",     "candyChristmnasDropSystemPrefab",
        "snowDropSystemPrefab",     "cookieDropSystemPrefab",    "heartDropSystemPrefab",
        "petalDropSystemPrefab",    "goldHeartDropSystemPrefab", "chocoBunnyDropSystemPrefab",
        "chocoEggDropSystemPrefab", "carrotDropSystemPrefab"};
    int number = 0;
    for (const char* model : models) {
        const auto place = "dropSeasonal_" + std::to_string(number);
        Deliver(IncomingDropItemAdd({Drop(1, model, place.c_str(), number)}));
        ASSERT_EQ(Lying().size(), std::size_t(number + 1)) << model;
        // Sets them out four to a row around the player: number 5 goes to x -0.5 and z -2.5 from
        // him.
        manager().lying().back()->object().SetPosition(
            me().object().position() +
            Vec3(float(number % 4) - 1.5f, 0, -1.5f - float(number / 4)));
        ++number;
    }
    room().GetCameraSystem()->SetDirectPosition(me().object().position());
    Step(1);
    // One is taken, so that the picture also shows a drop a second after it was collected.
    Collected(GameData::userInformation().userId, manager().lying().front()->dropItem());
    Step(1);
    TakePicture("drops");
}
