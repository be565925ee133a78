/*
 * Leads a newcomer through the guided steps and the missions after them, with the test in the
 * place of the server. Begin writes his status into the client's data and enters the room or the
 * forest; Deliver hands the client a message, and what it reports is gathered in told. Reward then
 * answers with a prize and the next step. The version and inForest are read by Begin, so a test
 * that wants other values must set them before it.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/TaskBag.h"
#include "data/catalogs/TaskType.h"
#include "engine/ui/Button.h"
#include "guides/StationLesson.h"
#include "guides/missions/UI_TutorialMissionsManager.h"
#include "outside/ForestController.h"
#include "protocol/Deliver.h"
#include "protocol/avatar/Actions.h"
#include "protocol/room/RoomHearts.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/tutorials/Steps.h"
#include "rooms/hud/UI_ButtonHeart.h"

using enum ContextTutorialId;
using Version = OnboardingStatus::TUTORIAL_VERSION;
using Status = OnboardingStatus::TUTORIAL_STATUS;
using testing::ElementsAre;

// A newcomer in his room. The steps that the client reports are recorded, and the tests give the
// server's answers.
class ContextTutorialTest : public RoomHudTest,
                            public engine::Trackable,
                            public ISendTramaCallback {
protected:
    void Begin(ContextTutorialId step, Status status = Status::CONTEXT_TUTORIAL) {
        auto& player = GameData::userInformation();
        // Status and subscriptions come before the entry, so the room opens in the wanted step and
        // a report made on entering is recorded too.
        player.onboardingStatus = {
            .contextTutorialID = step, .tutorialVersion = version, .tutorialStatus = status};
        // Only these three messages are listened for, so told holds no other traffic and may be
        // compared as a whole.
        for (const auto id :
             {OutputContextTutorialStepComplete::Id, OutputTutorialMissionToCollect::Id,
              OutputTutorialMissionComplete::Id}) {
            Qelm_Multiuser::Instance().SuscribeSendTrama(this, id);
        }
        inForest ? Enter(RoomInformation::Forest, TypeScene::Outside) : Enter(0);
        Step(1);
    }
    // The catalog and the bag are filled, and the bag is marked ready by hand, before Begin enters
    // the room; the missions are thus there from the first frame.
    void BeginMissions() {
        EXPECT_TRUE(GameData::taskCatalog().Initialize(LocalCatalog::GetCatalogTasks()));
        GameData::tutorialMissionsBag().Initialize(LocalBag::GetBagTutorialMissions());
        GameData::tutorialMissionsBag().ready = true;
        Begin(COMPLETE, Status::TUTORIAL_MISSIONS);
    }
    void SendTramaCallback(const Qelm_AbstractTrama& trama) override {
        told.emplace_back(trama.TramaID());
    }
    void Reward(ContextTutorialId next, Status status) {
        ContextStepReward reward{next, status, {}};
        reward.prizeBundleData.taskRewardType = RewardType::SILVER;
        const auto& player = GameData::userInformation();
        // The row carries the new total as well as the gain: with 50 coins it says 70 and 20.
        reward.prizeBundleData.listUserStatisticInformation = {
            {player.userId, UserStatistic::SILVER_COINS, player.silverCoins + 20, 20}};
        Deliver(IncomingContextTutorialStepComplete(reward));
        // The window with the prize needs time to come up before its button can be tapped, and the
        // next step shows only after it has closed. Callers can therefore look at the next step at
        // once.
        Step(6);
        Tap("_btnClaim");
        Step(5);
    }
    // Whether the tip of the hand is on this object.
    bool IsPointedAt(const char* name) {
        const auto tip = The<engine::RectTransform>("hand/tip").ScreenRect().Center();
        // A hidden hand points at nothing, wherever its tip was last.
        return IsShown("hand/tip") && The<engine::RectTransform>(name).ScreenRect().Contains(tip);
    }
    std::string Asked() { return TextOf("buttonContextualTutorial/_txtTitleAction"); }
    static const std::string& me() { return GameData::userInformation().userId; }

    std::vector<std::string> told;
    Version version = Version::SHORT_CONTEXT_THEN_TUTORIAL_MISSION;
    bool inForest = false;
};

TEST_F(ContextTutorialTest, EachPrizeBringsTheNextStep) {
    Begin(SHOW_EMOJI);
    EXPECT_EQ(Asked(), "Send an emoji");
    EXPECT_FALSE(IsShown("iconTasks"));
    // The room tells of everyone's emojis; one from another player must not complete the step.
    Deliver(IncomingUserSetEmoji({"other", 1}));
    EXPECT_TRUE(told.empty());
    Deliver(IncomingUserSetEmoji({me(), 1}));
    // A second emoji before the server has answered must not report the step again: told stays at
    // one entry.
    Deliver(IncomingUserSetEmoji({me(), 1}));
    EXPECT_THAT(told, ElementsAre("ContextTutorialStepComplete"));

    const int coins = GameData::userInformation().silverCoins;
    Reward(CHAT_MSG, Status::CONTEXT_TUTORIAL);
    EXPECT_EQ(GameData::userInformation().silverCoins, coins + 20);
    EXPECT_EQ(Asked(), "Write “hi”");
    Deliver(IncomingUserOpenChat({me(), "hi"}));
    // The list is not cleared between steps, so the chat is its second entry.
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(ContextTutorialTest, NobodyIsHeldByAnAnswerThatIsUnderWay) {
    Begin(PLAY_ANIMATION);
    Tap("buttonContextualTutorial");
    Deliver(IncomingUserPlayAnimation({me(), 1}));
    // While his own animation plays the icon is held. It must come free by itself afterwards, as
    // the server has not answered yet.
    EXPECT_FALSE(The<engine::Button>("iconZaredoZaded").interactable()) << "he sees himself wave";
    Step(8);
    EXPECT_TRUE(The<engine::Button>("iconZaredoZaded").interactable());
    // The old request stays until the prize arrives. The late answer must still bring the next
    // step.
    EXPECT_EQ(Asked(), "Dance or wave");
    Reward(SHOW_EMOJI, Status::CONTEXT_TUTORIAL);
    EXPECT_EQ(Asked(), "Send an emoji");
}

TEST_F(ContextTutorialTest, WhoHasGivenAHeartCanTapTheHeartAgain) {
    // Set before Begin, so he enters the room with a heart to give.
    GameData::userInformation().heartsAvailable = 1;
    Begin(RECEIVE_HEART);
    Deliver(IncomingRoomHeartMyStatus({me(), int(UI_ButtonHeart::HEART_STATUS::NO_HEART_SENT)}));
    Step(1);
    Tap("_btnCloseCenter");
    Deliver(
        IncomingRoomHeartModify({.userId = me(), .roomHearts = 1, .flagIncreaseRoomHearts = true}));
    Step(6);
    Tap("_btnCloseCenter");
    EXPECT_FALSE(told.empty());
    Reward(COMPLETE, Status::TUTORIAL_MISSIONS);
    Step(1);
    // His only heart is given and the steps are over, yet the icon must not stay locked as the
    // step had left it.
    EXPECT_TRUE(The<engine::Button>("iconHeart").interactable());
}

TEST_F(ContextTutorialTest, TheLastPrizeBringsTheMissions) {
    Begin(CHAT_MSG);
    Deliver(IncomingUserOpenChat({me(), "hi"}));
    // The status in the last answer decides what follows: TUTORIAL_MISSIONS brings the task icon
    // and a message, whereas NONE in the next test ends with the hand on that icon.
    Reward(COMPLETE, Status::TUTORIAL_MISSIONS);
    EXPECT_FALSE(IsShown("buttonContextualTutorial"));
    EXPECT_TRUE(IsShown("iconTasks"));
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::MSG_PANEL));
}

TEST_F(ContextTutorialTest, TheLastPrizeOfTheLongOneBringsTheDailyTasks) {
    version = Version::CONTEXT_TUTORIAL;
    Begin(CHAT_MSG);
    Deliver(IncomingUserOpenChat({me(), "hi"}));
    Reward(COMPLETE, Status::NONE);
    // The message comes first; only when it is closed does the hand show the way. The tap on the
    // icon then takes the hand away for good.
    Tap("_btnCloseCenter");
    Step(1);
    EXPECT_TRUE(IsPointedAt("iconTasks"));
    Tap("iconTasks");
    Step(1);
    EXPECT_FALSE(IsShown("hand/tip"));
}

TEST_F(ContextTutorialTest, WhoFindsTheBirdAwayCanAskAgain) {
    inForest = true;
    Begin(COLLECT_BIRD);
    // The birds belong to the forest that Begin has entered, so they can be fetched only now.
    auto* birds = StationLesson::Forest()->GetBirdManager();
    // Time left on its clock is what keeps the bird away.
    birds->GetBirdControllerFromId(1)->Initialize(BirdStatus{.timeStampLeft = 3600 * 1000});
    // The second round is the point: closing the message must leave the step as it was, with the
    // hand back on the button and the same answer to the next tap.
    for (int i = 0; i < 2; ++i) {
        Tap("buttonContextualTutorial");
        Step(1);
        EXPECT_EQ(TextOf("UI_MsgPanelManager/_txtDescription"),
                  Qelm_Language::GetTextByKey("generic.label.birdWaitComeBack"));
        Tap("_btnCloseCenter");
        Step(1);
        EXPECT_TRUE(IsPointedAt("buttonContextualTutorial"));
    }
}

TEST_F(ContextTutorialTest, WhoClosesTheMissionsIsLedToThemAgain) {
    BeginMissions();
    EXPECT_TRUE(IsPointedAt("iconTasks"));
    Tap("iconTasks");
    Step(2);
    EXPECT_FALSE(IsPointedAt("iconTasks"));
    // Closes the list without finishing a mission, so the hand has to come back to the icon.
    UI_SystemManager::Instance().Close(UI_ElementType::TUTORIAL_MISSIONS);
    Step(1);
    EXPECT_TRUE(IsPointedAt("iconTasks"));
}

// On a slow line their prizes come when he has closed the list.
TEST_F(ContextTutorialTest, NobodyIsLedToMissionsThatAreDone) {
    using enum TaskType;
    BeginMissions();
    EXPECT_TRUE(IsPointedAt("iconTasks"));
    for (const TaskType type : {ChangeColor, ChangePattern, MoveItem, UseSticker}) {
        const auto mission = GameData::tutorialMissionsBag().GetItemByTaskId(int(type));
        // The status sent along stays TUTORIAL_MISSIONS, so the hand must go because of the
        // missions themselves and cannot wait for the status to change.
        Deliver(IncomingTutorialMissionComplete(
            CollectedMission{mission->idInstance(), Status::TUTORIAL_MISSIONS, {}}));
    }
    Step(1);
    EXPECT_FALSE(IsPointedAt("iconTasks"));
}

TEST_F(ContextTutorialTest, AMissionIsDoneThenCollected) {
    BeginMissions();
    const auto mission = GameData::tutorialMissionsBag().GetItemByTaskId(int(TaskType::SendEmoji));
    ASSERT_TRUE(mission);
    Deliver(IncomingUserSetEmoji({me(), 1}));
    Step(2);
    // The client reports by itself that the mission may be collected, with no list open and no
    // tap.
    EXPECT_THAT(told, ElementsAre("TutorialMissionToCollect"));

    // The cast is to a reference, so a panel of another type throws instead of giving null.
    auto& panel = dynamic_cast<UI_TutorialMissionsManager&>(
        *UI_SystemManager::Instance().Open(UI_ElementType::TUTORIAL_MISSIONS));
    Step(1);
    auto* card = panel.GetCardByIdItem(109);
    ASSERT_TRUE(card);
    // The report alone changes nothing on the card. It turns to _btnCollect only when the server
    // confirms, and loses its button when the mission is complete.
    EXPECT_EQ(card->GetButton()->object().name(), "_btnGo");
    Deliver(IncomingTutorialMissionToCollect({mission->idInstance()}));
    EXPECT_TRUE(mission->taskToCollect);
    // Checked without a step in between: the open list must follow the message at once.
    EXPECT_EQ(card->GetButton()->object().name(), "_btnCollect");
    Step(5);
    Deliver(IncomingTutorialMissionComplete(
        CollectedMission{mission->idInstance(), Status::TUTORIAL_MISSIONS_COMPLETE, {}}));
    EXPECT_TRUE(mission->complete);
    EXPECT_FALSE(card->GetButton());
    // The player's status is taken over from the message about the mission.
    EXPECT_EQ(GameData::userInformation().onboardingStatus.tutorialStatus,
              Status::TUTORIAL_MISSIONS_COMPLETE);
}

// On a slow line the last two prizes come together.
TEST_F(ContextTutorialTest, TheLastWordComesOnceAfterAllPrizes) {
    BeginMissions();
    UI_SystemManager::Instance().Open(UI_ElementType::TUTORIAL_MISSIONS);
    const TaskBag& missions = GameData::tutorialMissionsBag();
    // Marks every mission as done beforehand, so both prizes below arrive with nothing left to do
    // and either could set off the last word.
    for (int i = 0; i < missions.GetAmountItems(); ++i) {
        missions.GetItemByIndex(i)->complete = true;
    }
    PrizeBundleData prize;
    prize.taskRewardType = RewardType::SILVER;
    prize.listUserStatisticInformation = {{me(), UserStatistic::SILVER_COINS, 20, 20}};
    // No step lies between the two messages, so the second prize arrives before the first has been
    // claimed.
    for (const int last : {0, 1}) {
        Deliver(IncomingTutorialMissionComplete(
            CollectedMission{missions.GetItemByIndex(last)->idInstance(),
                             Status::TUTORIAL_MISSIONS_COMPLETE, prize}));
    }
    const auto isSaid = [] {
        return UI_SystemManager::Instance().IsElementOpen(UI_ElementType::MSG_PANEL);
    };
    Step(6);
    Tap("_btnClaim");
    Step(6);
    EXPECT_FALSE(isSaid()) << "the other prize is still to be seen";
    // The second window has waited for the first. Only after this claim may the message come, and
    // once closed it must not come again for the other prize.
    Tap("_btnClaim");
    Step(6);
    EXPECT_TRUE(isSaid());
    Tap("_btnCloseCenter");
    Step(6);
    EXPECT_FALSE(isSaid());
}
