/*
 * Checks what the hub does when the player enters it, comes back to it, or loses the server while
 * in it. Each test starts from a hub reached by a full launch. It then changes GameData or puts
 * its own server into Qelm_Multiuser, and often enters the hub again through the router or by
 * loading its scene. Such changes must come before the entry, since the entry is what reacts to
 * them. Answers fed in with Deliver let a test decide when one arrives, and the outcome is read
 * from the router, the bags and the visible elements.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/EnterTextKeyboard.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/TaskBag.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/rooms/RoomInformation.h"
#include "engine/ui/RectTransform.h"
#include "protocol/Deliver.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/chooseArea/Rooms.h"
#include "protocol/connection/Account.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/user/Prizes.h"
#include "startup/UI_ChooseAreaManager.h"
#include "startup/UI_LostConnectionScreen.h"
#include "startup/UI_PopUpSettings.h"
#include "support/AnalyticsCapture.h"
#include "support/SilentServer.h"
#include "tutorials/TutorialMissionGoManager.h"

using enum ZaredoZadedScreenType;
using STATE_AUTH_FLOW = NewZaredoZadedManager::STATE_AUTH_FLOW;

class Hub : public StartUpTest {
protected:
    void SetUp() override {
        Launch();
        // A fatal failure here keeps the test body from running, so the bodies may rely on the hub
        // being the current screen.
        ASSERT_TRUE(StepUntil(ZAREDO_ZADED, 20));
    }

    // Each open screen adds 1, so a result of 1 means that the last change of screen closed the
    // one before it and left no second one on top.
    int OpenScreens() const {
        int open = 0;
        for (const char* name :
             {"UI_InitializeScreen", "UI_LoginScreen", "UI_ZaredoZadedScreen",
              "UI_CreateSkinScreen", "UI_LostConnectionScreen", "UI_UpdateVersionGameScreen"}) {
            open += In<UI_AbstractZaredoZadedScreen>(name)->isOpen();
        }
        return open;
    }
};

TEST_F(Hub, ComesBackByItselfFromARoomUnlessTheConnectionIsGone) {
    world.LoadScene("ZaredoZaded");
    Step(0.1f);
    EXPECT_TRUE(IsAt(ZAREDO_ZADED));

    // The stale error must be overwritten by the delivered loss. If it stayed, the screen would
    // give the reason of the earlier failure.
    UI_LostConnectionScreen::SetErrorState(ErrorID::GET_BAG_TASKS); // from an earlier failure
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingConnectionLost());
    EXPECT_TRUE(IsAt(CONNECTION_LOST));
    EXPECT_EQ(UI_LostConnectionScreen::errorState(), ErrorID::LOST_CONNECTION);

    // The same reload that led back to the hub above must now end at the lost connection, because
    // the state says there is no server behind the hub.
    Qelm_Multiuser::Instance().SetConnectionState(Qelm_ConnectionState::CONNECTION_LOST);
    world.LoadScene("ZaredoZaded");
    Step(0.1f);
    EXPECT_TRUE(IsAt(CONNECTION_LOST));
    EXPECT_EQ(OpenScreens(), 1);
}

// The hub goes on to another screen while it opens.
TEST_F(Hub, LeavesOneScreenOpenForAPlayerWithoutAFigure) {
    GameData::userInformation().skin.reset();
    router()->GoScreen(ZAREDO_ZADED);
    EXPECT_EQ(OpenScreens(), 1);
    // The count alone would also pass if the hub had stayed open and the screen it moved on to had
    // been closed. The router's current screen must be the open one.
    EXPECT_TRUE(router()->currentScreen()->isOpen());
    EXPECT_TRUE(GameData::userInformation().skin);
}

TEST_F(Hub, SendsANewPlayerToTheForestOnce) {
    auto& status = GameData::userInformation().onboardingStatus;
    status.tutorialVersion = OnboardingStatus::TUTORIAL_VERSION::CONTEXT_TUTORIAL;
    status.contextTutorialID = ContextTutorialId::CHAT_MSG;
    // SetUp has already been through the hub, so the mark of the first visit is reset to make the
    // next entry count as the first.
    UI_ZaredoZadedScreen::ResetFirstTime();
    AnalyticsCapture analytics;
    router()->GoScreen(ZAREDO_ZADED);
    // The first entry goes straight to the forest and reports no hub screen. The capture starts
    // after the launch, so events from SetUp cannot blur this.
    EXPECT_TRUE(analytics.events().empty());
    ASSERT_TRUE(GameData::roomInformation());
    EXPECT_TRUE(GameData::roomInformation()->IsForest());

    router()->GoScreen(ZAREDO_ZADED);
    EXPECT_EQ(analytics.events().front(), "custom_screen_zaredo_zaded");
}

TEST_F(Hub, CollectsKeptPrizesOnce) {
    GameData::userInformation().hasPendingPrizes = true;
    router()->GoScreen(ZAREDO_ZADED);
    // The flag is cleared by the visit that shows the prizes, so the second visit finds nothing
    // pending and goes on to the choice of areas.
    EXPECT_FALSE(GameData::userInformation().hasPendingPrizes);
    // While the prizes are shown, nothing else opens.
    EXPECT_FALSE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::CHOOSE_AREA));
    router()->GoScreen(ZAREDO_ZADED);
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::CHOOSE_AREA));
}

TEST_F(Hub, HoldsThePlayerUntilKeptPrizesAreThere) {
    // With a server that sends no answer by itself, the loader has to stay for the full three
    // seconds. The refusal delivered afterwards must lift it as well, or a failed collection would
    // hold the player for good.
    SilentServer server;
    server.state = Qelm_ConnectionState::CONNECTED;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    GameData::userInformation().hasPendingPrizes = true;
    router()->GoScreen(ZAREDO_ZADED);
    Step(3);
    EXPECT_TRUE(IsSeen("UI_LoaderScreen/container"));
    Deliver(IncomingCollectPendingPrize::Failed());
    EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));
}

TEST_F(Hub, HasNewTasksAsSoonAsTheServerHas) {
    struct Server : SilentServer {
        std::string today = "monday";
        void Send(const Qelm_AbstractTrama& request) override {
            if (request.TramaID() != OutputGetBagTasks::Id) return;
            // Every request gets a newly made item, whose instance id is the current value of
            // `today`. Equal pointers after two visits therefore prove that the bag kept its old
            // item when the id was the same.
            auto task = std::make_shared<TaskBagItem>(*GameData::taskCatalog().GetItem(4), today);
            Deliver(IncomingGetBagTasks({{{task}}}));
        }
    } server;
    server.state = Qelm_ConnectionState::CONNECTED;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    const auto visit = [this] {
        world.LoadScene("ZaredoZaded");
        Step(0.1f);
        return GameData::taskBag().GetItemByIndex(0);
    };
    const auto shown = visit();
    EXPECT_EQ(visit(), shown) << "the same task, so that its card can stay";
    // A different instance id must replace the item, although the catalog entry is still number 4.
    server.today = "tuesday";
    EXPECT_EQ(visit()->idInstance(), "tuesday");
}

TEST_F(Hub, LeadsNobodyToWhatHeHasJustDone) {
    // The guide is started in the hub, but the notice that the mission is done comes from the
    // server. That notice alone must end the guide.
    TutorialMissionGoManager::RunTutorialGo(TutotialMissionGoId::SEND_EMOJI);
    Deliver(IncomingTutorialMissionToCollect(
        MissionToCollect{{"109"}})); // he was in a room when he did it
    EXPECT_FALSE(TutorialMissionGoManager::IsTutorialMissionGoRunning());
}

// The back key closes the last message without pressing its button.
TEST_F(Hub, NobodyPlaysOnWithADeletedAccount) {
    Tap("_btnSettings");
    Tap("_btnDeleteAccount");
    Tap("_btnAgree");
    Step(0.2f);
    // The text proves that the deletion has gone through before the back key is pressed. The key
    // must then lead to the login, as the player no longer has an account to play with.
    EXPECT_EQ(TextOf("_txtDescription"),
              Qelm_Language::GetTextByKey("generic.label.yourAccountHasBeenDeleted"));
    ASSERT_TRUE(In<UI_PopUpSettings>("UI_PopUpSettings")->OnAndroidBackButtonPressed());
    EXPECT_TRUE(IsAt(LOGIN));
    EXPECT_FALSE(IsSeen("UI_PopUpSettings/container"));
}

// Over a slow line he may press the back key before the answer comes.
TEST_F(Hub, ADeletedAccountEndsTheGameAlsoAfterTheSettingsAreClosed) {
    SilentServer server;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    Tap("_btnSettings");
    Tap("_btnDeleteAccount");
    Tap("_btnAgree");
    // The settings are closed while the request is still unanswered. The success delivered next
    // must still bring up the final message, whose button leads to the login.
    In<UI_PopUpSettings>("UI_PopUpSettings")->OnAndroidBackButtonPressed();
    Deliver(IncomingGeneralTrama(OutputDeleteAccount::Id, Qelm_TramaResult::OPERATION_SUCCEED));
    Tap("_btnCloseCenter");
    EXPECT_TRUE(IsAt(LOGIN));
}

TEST_F(Hub, ALostConnectionLeavesAWayOnAfterTheAccountIsDeletedToo) {
    Tap("_btnSettings");
    Tap("_btnDeleteAccount");
    Tap("_btnAgree");
    Step(0.2f);
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingConnectionLost());
    EXPECT_TRUE(IsAt(CONNECTION_LOST));
    // The lost connection must take over from the settings and their message, and reconnecting has
    // to pass through the login because the old account is gone.
    EXPECT_EQ(OpenScreens(), 1);
    Tap("_btnReconnect");
    EXPECT_TRUE(IsAt(LOGIN));
}

TEST_F(Hub, MusicSwitchesAgree) {
    const auto isMuted = [this](const char* button) {
        // On this button the visible `_imgOn` stands for muted music, not for music that plays.
        return IsSeen(std::string(button) + "/_imgOn");
    };
    ASSERT_FALSE(isMuted("_btnMuteMusic"));
    Tap("_btnSettings");
    // The two buttons act on one setting from different places, so each tap is checked on the
    // button that was not tapped.
    Tap("_btnMusic");
    EXPECT_TRUE(isMuted("_btnMuteMusic"));
    Tap("_btnMuteMusic");
    EXPECT_EQ(TextOf("_txtBtnMusic"), Qelm_Language::GetTextByKey("generic.label.musicOn"));
}

TEST_F(Hub, ARoomListThatNeverComesTouchesNoOther) {
    SilentServer server;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    auto& chooser = *In<UI_ChooseAreaManager>("UI_ChooseAreaManager");
    const auto open = [&](RoomsSearchType kind) {
        chooser.SetSearchType(kind, "");
        chooser.Open();
        // Six seconds are less than a search may wait. After both calls the first search is 12
        // seconds old and the second 6, so the first one's time has run out while the second is
        // still open.
        Step(6);
    };
    open(RoomsSearchType::PUBLIC);
    open(RoomsSearchType::ALL);
    EXPECT_TRUE(chooser.isSearching()) << "only the first has waited long enough";
    Deliver(IncomingChooseAreaGetRooms({RoomsSearchType::ALL, {RoomInformation()}}));
    // The answered search is now 17 seconds old. If its time limit were not dropped with the
    // answer, it would empty the list that holds one room.
    Step(11);
    EXPECT_EQ(chooser.GetAmountElements(), 1);
    open(RoomsSearchType::PUBLIC);
    // 6 + 5 = 11 seconds without an answer are enough for the search to give up and say that there
    // are no rooms.
    Step(5);
    EXPECT_TRUE(IsSeen("_txtNoRoomsFound"));
}

TEST_F(Hub, SearchesTheRoomsOfWhoeverIsNamed) {
    struct Server : SilentServer {
        std::string asked;
        void Send(const Qelm_AbstractTrama& request) override {
            // Other requests give a null pointer here and leave `asked` as it was.
            if (const auto* search = dynamic_cast<const OutputChooseAreaGetMyRooms*>(&request))
                asked = search->userName;
        }
    } server;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    In<EnterTextKeyboard>("UI_ChooseAreaManager")
        ->OnKeyboardResult.Invoke(EnterTextKeyboard::KEYBOARD_RESULT::SENT, "Ana");
    EXPECT_EQ(server.asked, "Ana");
}

TEST_F(Hub, ShowsTheHouseOfARoomThatIsAlone) {
    auto& chooser = *In<UI_ChooseAreaManager>("UI_ChooseAreaManager");
    chooser.Open();
    const auto heightAmong = [&](std::size_t rooms) {
        const RoomInformation room{.typeScene = TypeScene::PrivateRoom};
        // The braces build a list of `rooms` copies of one room, not a list of two entries.
        Deliver(IncomingChooseAreaGetRooms({RoomsSearchType::ALL, {rooms, room}}));
        return chooser.GetCardByIndex(0)->GetComponent<engine::RectTransform>()->Height();
    };
    const float line = heightAmong(9);
    // The first card is measured with 9 rooms, then 1, then 9 again. Alone it must be more than
    // three times as high, and afterwards it must shrink back to exactly the former height, since
    // cards are used again.
    EXPECT_GT(heightAmong(1), 3 * line);
    EXPECT_EQ(heightAmong(9), line) << "the same card, in a long list again";
}
