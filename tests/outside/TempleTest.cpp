/*
 * Plays visits to the temple's circle: the player is moved in, a code is sent or held back, and
 * the test itself delivers the server's answer. What the temple makes of it is read from the name
 * of its eyes object, from isInTemple, from the player's distance to the centre and from the
 * recorded analytics events. Time passes only through Step, so the waits between a delivery and a
 * check decide which stage of the scene is seen.
 */
#include "outside/Fixture.h"

#include "engine/core/Component.h"
#include "outside/TempleSecretCodeManager.h"
#include "outside/UI_TempleSecretCode.h"
#include "protocol/outside/Stations.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"

using engine::Vec3;

class TempleTest : public ForestTest {
protected:
    TempleSecretCodeManager& temple() { return *forest().GetComponent<TempleSecretCodeManager>(); }
    UI_TempleSecretCode& panel() {
        return dynamic_cast<UI_TempleSecretCode&>(
            *UI_SystemManager::Instance().GetElementByElementType(
                UI_ElementType::TEMPLE_SECRET_CODE));
    }
    const std::string& eyes() { return temple().eyes()->name(); }

    // Brings the player just inside the edge of the circle.
    void Arrive() {
        // Stands about 3.1 from the circle's centre for one short step, then 1.1 from it. The step
        // between makes this an arrival from outside, also when a test arrives again.
        me().object().SetPosition({8, 7.2f, 62});
        Step(0.1f);
        me().SetPosition(Vec3{6.1f, 7.2f, 62.7f});
        Step(2.5f);
    }

    AnalyticsCapture analytics;
};

TEST_F(TempleTest, AsksWhoeverStepsIntoItsCircle) {
    Arrive();
    TakePicture("temple");
    ASSERT_TRUE(panel().isOpen());
    EXPECT_EQ(eyes(), "Eyes_white");
    Step(1.5f);
    TakePicture("temple_near");
    const Vec3 circle(5, 7.2f, 62.7f);
    EXPECT_LT(glm::distance(me().object().position(), circle), 1.28f);

    panel().SendCode();
    // A second press while the first code is unanswered must not send another request.
    panel().SendCode();
    EXPECT_EQ(Asked(OutputSecretCode::Id), 1);
    RedeemedCode refused;
    refused.secretCodeStatus = 3;
    Deliver(IncomingSecretCode::Failed(2, refused));
    // The same refusal comes twice, yet it must count once: the exact event list at the end holds
    // a single invalidCode.
    Deliver(IncomingSecretCode::Failed(2, refused));
    Step(1);
    EXPECT_FALSE(panel().isOpen());
    EXPECT_EQ(eyes(), "Eyes_yellow");
    TakePicture("temple_thinks");
    Step(2.5f);
    EXPECT_EQ(eyes(), "Eyes_red");
    TakePicture("temple_red");
    Step(6);
    EXPECT_EQ(eyes(), "Eyes_blue");
    EXPECT_FALSE(temple().isInTemple());
    // He was held within 1.28 of the centre and must now stand beyond 1.3, so he has really been
    // put out.
    EXPECT_GT(glm::distance(me().object().position(), circle), 1.3f);
    TakePicture("temple_left");
    EXPECT_THAT(analytics.events(),
                testing::ElementsAre("custom_temple_enterCircle", "custom_temple_invalidCode"));
}

// The friend makes him stop earlier, but still inside the circle.
TEST_F(TempleTest, KeepsWhoeverComesBesideAFriend) {
    EnteredUser guest;
    guest.avatarData.userInformation.userId = "!";
    guest.avatarData.positionOutside = {6.2f, 7.2f, 62.7f};
    Deliver(IncomingUserEnterRoom(guest));
    me().object().SetPosition({8, 7.2f, 62.7f});
    Step(0.1f);
    me().avatarComponentCollectionController().WalkTo({5, 7.2f, 62.7f});
    // Waits at most 30 steps of 0.05, or 1.5 seconds, and ends as soon as the temple has him, so
    // that the position read next is where he was caught.
    for (int i = 0; i < 30 && !temple().isInTemple(); ++i) {
        Step(0.05f);
    }
    ASSERT_TRUE(temple().isInTemple());
    const Vec3 stop = me().object().position();
    Step(2);
    // His walk was aimed at the centre; being caught must end it, or he would drift on during
    // these two seconds.
    EXPECT_LT(glm::distance(me().object().position(), stop), 0.1f);
}

TEST_F(TempleTest, GivesAPrizeForAValidCode) {
    Arrive();
    panel().SendCode();
    RedeemedCode prize;
    prize.taskRewardType = RewardType::GOLD;
    const int coins = GameData::userInformation().coins;
    // The entry carries the new total, coins + 50, besides the gain of 50. The total is checked
    // once the prize has been shown.
    prize.listUserStatisticInformation = {
        {GameData::userInformation().userId, UserStatistic::COINS, coins + 50, 50}};
    Deliver(IncomingSecretCode(prize));
    Step(3.5f);
    EXPECT_EQ(eyes(), "Eyes_green");
    Step(3.8f);
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA));
    // The prize panel opens while he is still held; he is let go during the ten seconds that
    // follow.
    EXPECT_TRUE(temple().isInTemple());
    TakePicture("temple_prize");
    Step(10);
    EXPECT_EQ(GameData::userInformation().coins, coins + 50);
    EXPECT_FALSE(temple().isInTemple());
}

TEST_F(TempleTest, LetsGoWhoeverDoesNotAnswerOrIsNotAnswered) {
    Arrive();
    Step(23);
    EXPECT_FALSE(panel().isOpen());
    EXPECT_FALSE(temple().isInTemple());
    EXPECT_THAT(analytics.events(), testing::Contains("custom_temple_timeOut"));

    Arrive();
    panel().CloseAndExitTemple();
    Step(3);
    EXPECT_FALSE(temple().isInTemple());

    Arrive();
    panel().SendCode();
    // The code is sent but no answer is delivered, so waiting alone must free him.
    Step(22);
    EXPECT_FALSE(temple().isInTemple()) << "the server says nothing";
}

TEST_F(TempleTest, ShowsWhatOthersDo) {
    // Delivers one player's status and returns the eyes at once, before any time passes.
    const auto push = [&](TempleEyes status, const std::string& user = "other") {
        OthersTempleEyes shown;
        shown.eyesStatus = status;
        shown.userId = user;
        Deliver(IncomingTempleEyesStatus(shown));
        return eyes();
    };
    EXPECT_EQ(push(TempleEyes::IN_CIRCLE), "Eyes_white");
    // A right code shows yellow first; green follows within the next 3.2 seconds.
    EXPECT_EQ(push(TempleEyes::RIGHT_CODE), "Eyes_yellow");
    Step(3.2f);
    EXPECT_EQ(eyes(), "Eyes_green");
    EXPECT_EQ(push(TempleEyes::IN_CIRCLE, "another"), "Eyes_white") << "the latest counts";
    // The eyes show the status of "another" by now, so the leaving of "other" changes nothing.
    // They turn blue when the one they show leaves.
    Deliver(IncomingUserLeaveRoom({"other"}));
    EXPECT_EQ(eyes(), "Eyes_white");
    Deliver(IncomingUserLeaveRoom({"another"}));
    EXPECT_EQ(eyes(), "Eyes_blue");
}
