#include "guides/Newcomer.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/bags/TaskBag.h"
#include "data/bags/TaskBagItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "guides/RoomPanels.h"
#include "guides/StationLesson.h"
#include "outside/ForestController.h"
#include "outside/NestController.h"
#include "outside/games/UI_GameRoomRankingPanel.h"
#include "protocol/room/ObjectEdits.h"
#include "server/WorldPlayer.h"
#include "tutorials/TutorialMissionGoManager.h"

using Id = TutotialMissionGoId;
using Guides = TutorialMissionGoManager;

class GuidesTest : public Newcomer {
protected:
    GuidesTest() : Newcomer(OnboardingStatus{}) {}

    // Does what the guide shows, and returns how the guide ends; nothing if it doesn't end.
    std::optional<StepResult> Follow(Id id, std::string_view confirmedBy, int deeds = 40) {
        std::optional<StepResult> result;
        const struct : engine::Trackable {
        } whoever;
        Guides::OnEventMissionComplete += {&whoever, [&](Id, StepResult end) { result = end; }};
        // A guide that only points doesn't end by itself: its caller stops it once the server has
        // confirmed the action.
        if (!confirmedBy.empty()) {
            Qelm_Multiuser::Instance().Suscribe(
                confirmedBy, {&whoever, [&](const Qelm_AbstractIncomingTrama& trama) {
                                  if (trama.state() == 0) result = StepResult::STEP_COMPLETED;
                              }});
        }
        Guides::RunTutorialGo(id);
        for (int i = 0; i < deeds && !result; ++i) {
            DoWhatTheHandShows();
        }
        Guides::StopMission();
        Play(0.5f);
        return result;
    }
};

// The guides that the tutorial doesn't use.
TEST_F(GuidesTest, LeadWhoFollowsTheHandToTheEnd) {
    struct Guide {
        Id id;
        std::string_view confirmedBy; // empty: it ends by itself
    };
    for (const Guide& guide : std::initializer_list<Guide>{
             {Id::GO_HOME, ""},
             {Id::PLACE_ITEM, ""},
             {Id::BUY_OBJECT, "BuyItemFromCatalog"},
             {Id::CLOSE_CATALOG, ""},
             {Id::PLAY_MINIGAME, ""},
         }) {
        EXPECT_EQ(Follow(guide.id, guide.confirmedBy), StepResult::STEP_COMPLETED)
            << engine::EnumName(guide.id);
    }
}

TEST_F(GuidesTest, HoldNothingWhenTheyHaveEnded) {
    ASSERT_EQ(Follow(Id::GO_TO_FOREST, ""), StepResult::STEP_COMPLETED);
    Guides::RunTutorialGo(Id::COLLECT_WOOD);
    Play(2);
    const CurrentRoom& room = *CurrentRoom::Instance();
    const auto* birds = StationLesson::Forest()->GetBirdManager();
    const NestController& nest = *birds->GetBirdControllerFromId(2)->GetNestController();
    EXPECT_FALSE(room.flagAlignCameraWithUser);
    EXPECT_FALSE(nest.canTap);
    Guides::StopMission();
    EXPECT_TRUE(room.flagAlignCameraWithUser);
    EXPECT_TRUE(nest.canTap);
    EXPECT_FALSE(IsSeen("hand/tip"));
}

// The player opens another panel, which closes the one that the guide was using.
TEST_F(GuidesTest, EndForWhomTurnsToSomethingElse) {
    ASSERT_EQ(Follow(Id::GO_HOME, ""), StepResult::STEP_COMPLETED);
    Guides::RunTutorialGo(Id::CHANGE_COLOR);
    Play(0.5f);
    DoWhatTheHandShows();
    ASSERT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::BAG));
    Tap("iconCatalog");
    Play(1);
    EXPECT_FALSE(Guides::IsTutorialMissionGoRunning());
    EXPECT_FALSE(IsSeen("hand/tip"));
}

// The bird only plays this flight: the server has no gift in the nest.
TEST_F(GuidesTest, LeaveTheBirdsGiftToWhomTurnsToSomethingElse) {
    own.SetTutorial(
        {.tutorialVersion = OnboardingStatus::TUTORIAL_VERSION::SHORT_CONTEXT_THEN_TUTORIAL_MISSION,
         .tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS});
    Restart();
    ASSERT_EQ(Follow(Id::GO_TO_FOREST, ""), StepResult::STEP_COMPLETED);
    Guides::RunTutorialGo(Id::COLLECT_BIRD);
    Play(2);
    DoWhatTheHandShows();
    const auto& bird = *StationLesson::Forest()->GetBirdManager()->GetBirdControllerFromId(1);
    ASSERT_TRUE(PlayUntil([&] { return bird.CanCollectReward(); }));
    Guides::StopMission();
    bird.GetNestController()->OnTap();
    EXPECT_TRUE(PlayUntil([&] { return !bird.CanCollectReward(); }, 2));
}

// The hand points at the way out only when he hasn't touched the screen for a while.
TEST_F(GuidesTest, LeaveThePlayerToWhatHeHasOpened) {
    ASSERT_EQ(Follow(Id::GO_HOME, ""), StepResult::STEP_COMPLETED);
    Guides::RunTutorialGo(Id::SEND_EMOJI);
    Play(1);
    ASSERT_TRUE(IsSeen("hand/tip"));
    UI_SystemManager::Instance().Open(UI_ElementType::ZARVEL_TRACK);
    Play(12);
    EXPECT_FALSE(IsSeen("hand/tip"));
    TapAt({640, 5});
    Play(12);
    EXPECT_FALSE(IsSeen("hand/tip"));
    Play(4);
    EXPECT_TRUE(IsSeen("hand/tip"));
}

// The platform can't be turned or put away while the carpet lies on it.
TEST_F(GuidesTest, LeadToWhatCanBeMoved) {
    ASSERT_EQ(Follow(Id::GO_HOME, ""), StepResult::STEP_COMPLETED);
    constexpr int Platform = 1314, Carpet = 1183;
    for (const auto& [idItem, place] : {std::pair(Platform, Tile(9, 5, 2)), {Carpet, {9, 5, 3}}}) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItem(idItem);
        RoomObjectData object = RoomObjectData::OfNewObject(row, row.materialInstance);
        object.idInstance = row.namePrefab;
        object.position = place;
        own.player().items.push_back({.idItem = idItem,
                                      .idInstance = object.idInstance,
                                      .materialInstance = row.materialInstance});
        Qelm_Multiuser::Instance().Send(OutputAddObject({object}));
        Play(1);
    }
    EXPECT_EQ(Follow(Id::ROTATE_ITEM, "RotateObject"), StepResult::STEP_COMPLETED);
    EXPECT_EQ(Follow(Id::REMOVE_ITEM, ""), StepResult::STEP_COMPLETED);
}

// If he has put everything away, the guide first leads him to place something.
TEST_F(GuidesTest, LeadOnInAnEmptiedHome) {
    ASSERT_EQ(Follow(Id::GO_HOME, ""), StepResult::STEP_COMPLETED);
    while (Follow(Id::REMOVE_ITEM, "") == StepResult::STEP_COMPLETED) {
    }
    Guides::RunTutorialGo(Id::MOVE_ITEM);
    std::optional<Id> ended;
    const struct : engine::Trackable {
    } whoever;
    Guides::OnEventMissionComplete += {&whoever, [&](Id id, StepResult end) {
                                           if (end == StepResult::STEP_COMPLETED) ended = id;
                                       }};
    for (int i = 0; i < 20 && ended != Id::MOVE_ITEM; ++i) {
        DoWhatIsSaid();
    }
    EXPECT_EQ(ended, Id::MOVE_ITEM);
}

TEST_F(GuidesTest, LeadOnFromWhatTheHubShowsFirst) {
    own.SetTutorial(
        {.contextTutorialID = ContextTutorialId::COMPLETE,
         .tutorialVersion = OnboardingStatus::TUTORIAL_VERSION::SHORT_CONTEXT_THEN_TUTORIAL_MISSION,
         .tutorialStatus = OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS});
    UI_GameRoomRankingPanel::opensNext = true;
    Restart();
    UI_SystemManager::Instance().Close(UI_ElementType::GAME_ROOM_RANKING);
    Play(1);
    EXPECT_TRUE(IsSeen("hand/tip"));

    Guides::StopMission();
    world.SetUtcNow(world.UtcNow() + 20 * 60 * 60);
    ASSERT_TRUE(PlayUntil([this] { return IsShown("_btnClaim"); })) << "the next day's prize";
    Play(1);
    Tap("_btnClaim");
    Play(5);
    EXPECT_TRUE(IsSeen("hand/tip"));
}

// He can't give a heart to a room that has his heart already.
TEST_F(GuidesTest, LeadToARoomThatThePlayerDoesNotLoveYet) {
    own.player().onboarding.contextTutorialID = ContextTutorialId::LOVE_A_ROOM;
    ASSERT_EQ(Follow(Id::LOVE_A_ROOM, "RoomHeartModify"), StepResult::STEP_COMPLETED);
    const std::string loved = GameData::roomInformation()->roomIdInstance;
    EXPECT_EQ(Follow(Id::LOVE_A_ROOM, "RoomHeartModify"), StepResult::STEP_COMPLETED);
    EXPECT_NE(GameData::roomInformation()->roomIdInstance, loved);
}

TEST_F(GuidesTest, SayThatNoHeartsAreLeft) {
    own.player().heartsAvailable = 0;
    Restart();
    EXPECT_EQ(Follow(Id::LOVE_A_ROOM, "RoomHeartModify"), StepResult::STEP_FAILED);
    EXPECT_TRUE(IsSeen("UI_MsgPanelManager/container"));
}

TEST_F(GuidesTest, PointAtWhatThePlayerCanPay) {
    own.SetPurse(100, 0);
    own.player().coins = 200; // gold; objects for gold are too far down the list
    Restart();
    Guides::RunTutorialGo(Id::BUY_OBJECT);
    for (int i = 0; i < 10; ++i) {
        DoWhatTheHandShows();
    }
    EXPECT_FALSE(IsSeen("hand/tip"));
    EXPECT_TRUE(IsSeen("_buttonGetCredits"));
    UI_SystemManager::Instance().Close(UI_ElementType::CATALOG);
    Play(1);
    EXPECT_FALSE(IsSeen("hand/tip")) << "nor is he led back there";
}

TEST_F(GuidesTest, LeadBackToTheStoreWhoHasLookedAtWhatIsTooDear) {
    own.SetPurse(100, 40);
    Restart();
    Guides::RunTutorialGo(Id::BUY_OBJECT);
    const auto isOpen = [] {
        return UI_SystemManager::Instance().IsElementOpen(UI_ElementType::CATALOG);
    };
    for (int i = 0; i < 10 && !isOpen(); ++i) {
        DoWhatTheHandShows();
    }
    RoomPanels::store().GetCatalog(ItemType::OBJECT)->ShowObjects(40);
    UI_SystemManager::Instance().Close(UI_ElementType::CATALOG);
    Play(1);
    EXPECT_TRUE(IsSeen("hand/tip")) << "the cheapest piece costs 40";
}

// Over a slow line the mission hears of a purchase late: the hand must not ask for another.
TEST_F(GuidesTest, LeadNobodyToBuyTwice) {
    int bought = 0;
    const struct : engine::Trackable {
    } whoever;
    Qelm_Multiuser::Instance().Suscribe("BuyItemFromCatalog",
                                        {&whoever, [&](const auto&) { ++bought; }});
    Guides::RunTutorialGo(Id::BUY_OBJECT);
    for (int i = 0; i < 15; ++i) {
        DoWhatTheHandShows();
    }
    EXPECT_EQ(bought, 1);
}

// The answer may get lost with the connection: then the next sign-in tells what is done.
TEST_F(GuidesTest, LeadNobodyOnToAMissionThatIsDone) {
    Guides::RunTutorialGo(Id::BUY_SOMETHING);
    GameData::tutorialMissionsBag().GetItemByTaskId(int(Id::BUY_SOMETHING))->taskToCollect = true;
    Guides::ChangeScene();
    EXPECT_FALSE(Guides::IsTutorialMissionGoRunning());
}
