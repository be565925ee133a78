/*
 * Tests the Christmas trader in a forest whose server answers are delivered by hand. A talk starts
 * by a click or by walking up to him, the panel opens after a pause, and its button sends a trade
 * request if the cookies suffice. The answer then takes cookies, shows a prize or ends the talk.
 * The tests share the cookies in the bag and the catalogues filled by the constructor, and watch
 * the outcome through the panel's parts, the user's data and the analytics events.
 */
#include "outside/Fixture.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ComponentBagItem.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "outside/seasons/SeasonalNpcController.h"
#include "outside/seasons/UI_GenericSeasonalIcon.h"
#include "outside/seasons/UI_NpcPanelManager.h"
#include "protocol/dropSystem/Drops.h"

using engine::Vec3;

static constexpr int Cookie = 16;

// The forest at Christmas. Its trader has a special offer, which costs 20 cookies.
class TradersTest : public ForestTest {
protected:
    TradersTest() : ForestTest({SeasonalEventId::CHRISTMAS_SANTA}) {
        // Own looks up the cookie in this catalogue and dereferences what it finds, so the
        // catalogue must be filled before a test body runs.
        GameData::componentCatalog().UpdateItems(LocalCatalog::GetCatalogComponents());
        GameData::dropSystemCatalog().UpdateItems(LocalCatalogDropSystem::GetCatalogDropSystem());
    }

    // Searches the present area on each call. After entering another room, ask again instead of
    // keeping an earlier pointer.
    std::vector<SeasonalNpcController*> Traders() {
        return room().outsideManager()->area()->GetComponentsBelow<SeasonalNpcController>();
    }
    static UI_NpcPanelManager& panel() {
        return dynamic_cast<UI_NpcPanelManager&>(
            *UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::NPC_PANEL));
    }
    std::string Says() {
        return panel().object().FindBelow("_txtDescription")->GetComponent<engine::Label>()->text();
    }
    engine::SceneObject& Part(const char* name) { return *panel().object().FindBelow(name); }
    // Sets the amount and does not add to it: after Own(19) and Own(23), a trade of 20 leaves 3.
    static void Own(int cookies) {
        GameData::componentBag().AddItem(std::make_shared<ComponentBagItem>(
            *GameData::componentCatalog().GetItem(Cookie), cookies));
    }
    static int Cookies() {
        const auto owned = GameData::componentBag().GetItemById(Cookie);
        // No cookies at all means no entry in the bag, which counts as 0.
        return owned ? owned->amount() : 0;
    }
    // Talks to the trader until the player can answer him.
    void Talk(SeasonalNpcController& santa) {
        santa.OnNPCClicked();
        Step(1.4f);
    }

    AnalyticsCapture analytics;
};

TEST_F(TradersTest, OneIsThereWhileHisEventRuns) {
    ASSERT_EQ(Traders().size(), 1);
    SeasonalNpcController& santa = *Traders().front();
    const Vec3 near = santa.GetWalkPosition();
    // Puts him eight units off and then at the walking position, with a step after each, so that
    // the trader sees him come.
    const auto arrive = [&] {
        me().object().SetPosition(near + Vec3(0, 0, -8));
        Step(0.2f);
        me().object().SetPosition(near);
        Step(0.2f);
    };
    santa.WalkToNpc();
    // The walk is called off, so the arrival that follows must not start a talk. The same arrival
    // after a walk that still stands does start one.
    santa.CancelWalkToNpc();
    arrive();
    EXPECT_TRUE(santa.CanTap());
    santa.WalkToNpc();
    arrive();
    EXPECT_TRUE(santa.isTalking());
    EXPECT_FALSE(santa.CanTap());
    // A click during the talk must not begin it again: the enter event is counted once.
    santa.OnNPCClicked();
    EXPECT_EQ(std::ranges::count(analytics.events(), "custom_christmas_npc_enter"), 1);
    // The talk has begun, but the panel opens during the next 1.4 seconds, the same wait that Talk
    // uses.
    EXPECT_FALSE(panel().isOpen());
    Step(1.4f);
    EXPECT_TRUE(panel().isOpen());
    EXPECT_THAT(Says(), testing::HasSubstr("special"));
    TakePictures("trader", [this] { panel().Open(); });

    panel().Close();
    // Closing a closed panel must do no harm: the trader can still be tapped and the camera is
    // free.
    panel().Close();
    EXPECT_TRUE(santa.CanTap());
    EXPECT_TRUE(room().GetCameraSystem()->canMoveCamera);
}

TEST_F(TradersTest, ATapFromAfarLeadsToHim) {
    for (int area : {RoomInformation::Forest, RoomInformation::Park}) {
        Enter(area, TypeScene::Outside);
        world.System<engine::Navigation>().Wait();
        Step(0.5f);
        SeasonalNpcController& santa = *Traders().front();
        EXPECT_TRUE(santa.CanTap()) << "one arrives beside him in " << area;
        // Entering leaves the player beside the trader, so he is moved about 7 units away to make
        // the tap lead to a walk. The camera goes to the trader so that his chest is on the
        // screen.
        me().object().SetPosition(santa.object().position() + Vec3(-5, 0, -5));
        room().GetCameraSystem()->SetDirectPosition(santa.object().position());
        Step(1.5f);
        TakePicture("trader_" + std::to_string(area));
        const Vec3 chest = santa.object().position() + Vec3(0, 1, 0);
        const engine::Vec2 finger(engine::Camera::Main(world)->WorldToScreen(chest));
        // Turns the point one unit above his feet into a pixel, casts a ray there and hands the
        // hits to the camera's click event, the way a finger on the trader would arrive.
        room().GetCameraSystem()->OnClickToWalk.Invoke(CameraSystem::GetRaycastHit(finger), true);
        Step(0.2f);
        // He must first walk there: no talk after 0.2 seconds, but one within the five that
        // follow.
        EXPECT_FALSE(santa.isTalking());
        Step(5);
        EXPECT_TRUE(santa.isTalking()) << area;
        panel().Close();
    }
}

TEST_F(TradersTest, GivesAPrizeForWhatHeTakes) {
    SeasonalNpcController& santa = *Traders().front();
    // One cookie short of the price of 20: nothing is sent, the text says so and the button goes.
    Own(19);
    Talk(santa);
    panel().OnButtonMouseDown();
    EXPECT_EQ(Asked(OutputDropSystemNpcReward::Id), 0);
    EXPECT_THAT(Says(), testing::HasSubstr("enough"));
    EXPECT_FALSE(Part("_button").isActive());
    panel().Close();

    Own(23);
    Talk(santa);
    panel().OnButtonMouseDown();
    EXPECT_EQ(Asked(OutputDropSystemNpcReward::Id), 1);
    EXPECT_FALSE(Part("_closeButton").isActive());
    // Station 0 is not this trader's. The close button must stay hidden, which shows that he still
    // waits; the same reward with station 1 is then accepted.
    NpcReward reward{{SeasonalEventId::CHRISTMAS_SANTA, 0}, {}, {}};
    Deliver(IncomingDropSystemNpcReward(reward));
    EXPECT_FALSE(Part("_closeButton").isActive()) << "the answer to another trader";
    reward.stationId = 1;
    reward.itemsToRemove = {{ItemType::COMPONENT, Cookie, 20}};
    reward.prizeStruct.taskRewardType = RewardType::SILVER;
    reward.prizeStruct.listUserStatisticInformation = {
        {GameData::userInformation().userId, UserStatistic::SILVER_COINS, 777, 111}};
    // Four earlier trades are stored before the answer arrives. This one makes five, which is the
    // number at the end of the event name checked below.
    Qelm_PersistentDataManager::SaveInteger("npcTradeAmountCHRISTMAS_SANTA", 4);
    Deliver(IncomingDropSystemNpcReward(reward));
    // 23 less the price of 20, taken as soon as the answer is in, before the prize is shown.
    EXPECT_EQ(Cookies(), 3);
    Step(2.2f);
    TakePicture("trader_trades");
    Step(2);
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA));
    const auto& prizes = *world.Find("UI_RewardPanelAuraManager");
    bool saysWhatToDo = false; // at least once: the hint blinks
    // Looks 30 times within 3 seconds, since a single look could fall into a dark phase of the
    // blinking.
    for (int i = 0; i < 30; ++i) {
        Step(0.1f);
        saysWhatToDo |= prizes.FindBelow("_txtTapToContinue")->isActive();
    }
    EXPECT_TRUE(saysWhatToDo);
    // Taps once a second, at most 15 times, because the number of taps needed is not fixed here.
    // The talk's end stops the loop; a prize that never closes fails the check below.
    for (int i = 0; i < 15 && santa.isTalking(); ++i) { // opens the gift, and closes the page
        TakePicture("trader_prize_" + std::to_string(i));
        prizes.FindBelow("_fadePanel")->GetComponent<engine::Button>()->Click();
        Step(1);
    }
    EXPECT_EQ(GameData::userInformation().silverCoins, 777);
    EXPECT_FALSE(santa.isTalking());
    EXPECT_THAT(analytics.events(), testing::Contains("custom_christmas_npc_trade_amount_5"));
}

TEST_F(TradersTest, LetsThePlayerGoWhenNothingComesOfIt) {
    SeasonalNpcController& santa = *Traders().front();
    Own(20);
    Talk(santa);
    panel().OnButtonMouseDown();
    // A refusal ends the talk at once and leaves the 20 cookies in the bag.
    Deliver(
        IncomingDropSystemNpcReward::Failed(3, {{SeasonalEventId::CHRISTMAS_SANTA, 1}, {}, {}}));
    EXPECT_FALSE(santa.isTalking());
    EXPECT_EQ(Cookies(), 20);

    Talk(santa);
    panel().OnButtonMouseDown();
    Step(25);
    EXPECT_TRUE(santa.isTalking()) << "the server may have taken the cookies";
    world.System<engine::Input>().FeedKey(engine::Key::Back);
    Step(0.1f);
    EXPECT_FALSE(santa.isTalking());
    // The request is still open after leaving with the back key, so a new talk shows the loader in
    // place of the button.
    Talk(santa);
    EXPECT_FALSE(Part("_button").isActive()) << "they would be taken again";
    EXPECT_TRUE(Part("_loader").isActive());
}

TEST_F(TradersTest, TheRoomsMusicGoesOnWhenHisAnswerComesLate) {
    SeasonalNpcController& santa = *Traders().front();
    const auto isMusicPlaying = [] {
        return AudioManager::Instance().IsAudioSourcePlaying(AUDIO_SOURCE_TYPE::MUSIC2);
    };
    Own(20);
    Talk(santa);
    panel().OnButtonMouseDown();
    // Closes the panel while the request is open, so that the answer meets a player who has
    // already left the talk. The room's music must run on through it.
    panel().Close();
    Step(1);
    ASSERT_TRUE(isMusicPlaying());
    Deliver(IncomingDropSystemNpcReward({{SeasonalEventId::CHRISTMAS_SANTA, 1}, {}, {}}));
    Step(5);
    EXPECT_TRUE(isMusicPlaying());
}

TEST_F(TradersTest, WhatHasBeenCollectedIsCountedOverTheRoom) {
    std::vector<std::string> amounts;
    for (auto* icon : world.Find("RoomHud")->GetComponentsBelow<UI_GenericSeasonalIcon>()) {
        amounts.push_back(
            icon->object().FindBelow("_txtAmountRanking")->GetComponent<engine::Label>()->text());
    }
    // ElementsAre also demands that there is exactly one icon, so no other event may show a
    // counter.
    EXPECT_THAT(amounts, testing::ElementsAre("0")) << "of the event that runs";
    Own(12);
    TakePictures("counter", [] {});
    auto& counter = *world.Find("RoomHud")->GetComponentBelow<UI_GenericSeasonalIcon>();
    EXPECT_EQ(
        counter.object().FindBelow("_txtAmountRanking")->GetComponent<engine::Label>()->text(),
        "12");
    // This event's counter offers help but no ranking.
    EXPECT_FALSE(counter.object().FindBelow("_btnRanking")->isActive());
    counter.object().FindBelow("_btnHelp")->GetComponent<engine::Button>()->Clicked.Invoke();
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::CHRISTMAS_TRACK_SANTA));
    EXPECT_THAT(analytics.events(), testing::Contains("custom_christmas_open_help_cookies"));
    TakePictures("help", [] {});
}
