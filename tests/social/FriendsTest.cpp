/*
 * Checks what the player sees of his friendships: the pop-up over a figure, the lists and the
 * search in the drawer, and the news that slides in meanwhile. A test fills the three bags of
 * friends and requests, opens a view, and then taps or delivers a server message. It compares the
 * cards or the panel with the expected state, and the server's noted requests with what should
 * have been sent. FriendServer answers from within Send, so many checks follow a tap directly;
 * longer steps are there for slides and timed closing.
 */
#include "social/Fixture.h"

#include "avatars/AvatarsManager.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextEntry.h"
#include "protocol/gameRoom/GameRoom.h"
#include "rooms/scene/RoomSnapshotAvatarManager.h"
#include "social/UI_FriendlistCardController.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class FriendsTest : public SocialTest {
protected:
    FriendsTest() { Enter(2); }

    void OpenDrawer(const char* tab) {
        Tap("openChatBtn");
        Step(0.6f);
        Tap(tab);
        Step(0.5f);
    }

    // "NAME: STATUS [BUTTONS]" of each card in the list, from the top.
    std::vector<std::string> CardsOf(const char* list) {
        std::vector<std::string> cards;
        // Looks below the content of the one list, because the drawer holds cards in more than
        // one.
        auto& content = Object(std::string(list) + "/_content");
        for (auto* card : content.GetComponentsBelow<UI_FriendlistCardController>()) {
            const auto text = [&](const char* name) {
                return card->object().FindBelow(name)->GetComponent<Label>()->shownText();
            };
            std::string buttons;
            for (auto* button : card->object().GetComponentsBelow<Button>()) {
                // The card is itself a button and would otherwise be listed among its own.
                if (!button->object().isActive() || &button->object() == &card->object()) continue;
                // "no" stands before a button that is visible but cannot be pressed: "C: room no
                // _btnGo _btnDelete" means that only deleting is possible.
                buttons += (button->interactable() ? " " : " no ") + button->object().name();
            }
            cards.push_back(text("_txtUserName") + ": " + text("_txtUserStatus") + buttons);
        }
        return cards;
    }
};

// --- The pop-up ---

TEST_F(FriendsTest, ATapOnAFigureShowsWhoItIs) {
    AddGuest(Guest("<b>Eve"), 8, 5);
    Step(1);
    auto& avatar = *room().avatarsManager()->GetAvatar("<b>Eve");
    // Aims 0.8 above the figure's position, at the body and not at the floor between the feet.
    const Vec2 body(
        room().GetActiveCamera()->WorldToScreen(avatar.object().position() + Vec3(0, 0.8f, 0)));
    auto& input = world.System<Input>();
    input.FeedTouch(0, Touch::Phase::Began, body);
    Step(0.1f);
    input.FeedTouch(0, Touch::Phase::Ended, body);
    Step(0.6f);
    ASSERT_TRUE(IsShown("UI_FriendPanel/container"));
    EXPECT_EQ(TextOf("UI_FriendPanel/_txtName"), "<b>Eve");
    EXPECT_EQ(TextOf("UI_FriendPanel/_txtLevel"), "17");
    EXPECT_TRUE(IsShown("_btnTrade"));

    // Somebody else's leaving must not close the panel, only that of the one it shows.
    Deliver(IncomingUserLeaveRoom({"somebody"}));
    EXPECT_TRUE(IsShown("UI_FriendPanel/container"));
    Deliver(IncomingUserLeaveRoom({"<b>Eve"}));
    EXPECT_FALSE(IsShown("UI_FriendPanel/container"));

    UserInformation ben = Guest("Ben");
    ben.disableTrades = true;
    OpenProfile(ben);
    const auto& trade = The<Button>("UI_FriendPanel/_btnTrade");
    EXPECT_FALSE(trade.interactable());
    // The flag reaches the open panel. `ben` still says that trades are off, so the check after
    // the report below would fail if the panel went back to what it was opened with.
    Deliver(IncomingTradingsChangeUserFlagForTrading({{.disableTrades = false}, "Ben"}));
    EXPECT_TRUE(trade.interactable());
    Step(0.6f);
    Tap("UI_FriendPanel/_btnReport");
    Tap("UI_FriendPanel/_btnDenyReport");
    EXPECT_TRUE(trade.interactable()) << "still";
    // Neither of the two is Ben or the player, yet the invitation closes the panel.
    Deliver(IncomingAskForNewTrade({.userId = "x", .userIdToTrade = "y"}));
    EXPECT_FALSE(IsShown("UI_FriendPanel/container"));

    OpenProfile(ben);
    Deliver(IncomingGameRoomSafeTiles(GameRoomTiles()));
    EXPECT_FALSE(IsShown("UI_FriendPanel/container")) << "over a floor that falls";
}

// The list of friends may have drawn him before he changed his clothes.
TEST_F(FriendsTest, WhoComesInIsPortrayedAnew) {
    auto& portraits = *room().roomSnapshotAvatarManager();
    // An empty sprite will do, as the test only asks whether there still is a portrait.
    portraits.SetSnapshot("Eve", std::make_shared<Sprite>());
    AddGuest(Guest("Eve"), 8, 5);
    EXPECT_FALSE(portraits.GetSnapshot("Eve"));
}

TEST_F(FriendsTest, ThePopUpFitsTheFriendship) {
    // Each name is in one bag, which gives the three kinds of acquaintance; the stranger is in
    // none.
    GameData::friendsBag().Initialize({Player("Friend")});
    GameData::friendsRequestsReceivedBag().Initialize({Player("Asking")});
    GameData::friendsRequestsSentBag().Initialize({Player("Asked")});
    struct {
        const char* name;
        bool canAsk, isFriend;
    } cases[] = {
        {"Friend", false, true},
        {"Asking", false, false},
        {"Asked", false, false},
        {"Stranger", true, false},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        OpenProfile(Guest(each.name));
        EXPECT_EQ(IsShown("UI_FriendPanel/_btnAddFriend"), each.canAsk);
        // The button and the status share one place, so exactly one of them is shown.
        EXPECT_EQ(IsShown("UI_FriendPanel/_txtFriendStatus"), !each.canAsk);
        EXPECT_EQ(IsShown("UI_FriendPanel/_friendStatusIconOk"), each.isFriend);
    }

    OpenProfile(Guest("Asked"));
    // Arrives while the panel is open, which must change without being opened again.
    Deliver(IncomingFriendlistChange("friendlistNewFriend",
                                     Player(GameData::userInformation().userId), Player("Asked")));
    EXPECT_TRUE(IsShown("UI_FriendPanel/_friendStatusIconOk")) << "the answer has come";

    OpenProfile(Guest("Stranger"));
    Step(0.6f);
    Tap("UI_FriendPanel/_btnAddFriend");
    // The requests before this were put into the bags directly, so this is the first the server
    // hears of.
    EXPECT_THAT(server.requests, ElementsAre("friendlistAddFriend Me>Stranger"));
    Step(3);
    EXPECT_FALSE(IsShown("UI_FriendPanel/container")) << "it has closed by itself";
    // The server's answer has moved the stranger to those who were asked, so on opening again the
    // status replaces the button.
    OpenProfile(Guest("Stranger"));
    EXPECT_TRUE(IsShown("UI_FriendPanel/_txtFriendStatus"));
}

TEST_F(FriendsTest, AReportIsSentOnceItIsConfirmed) {
    OpenProfile(Guest("Troll"));
    Step(0.6f);
    Tap("_btnReport");
    Step(0.2f);
    Tap("_btnDenyReport");
    // Refusing the question must send nothing; only the second round, which is confirmed, does.
    EXPECT_THAT(server.requests, IsEmpty());
    Step(0.2f);
    Tap("_btnReport");
    Tap("_btnAcceptReport");
    EXPECT_THAT(server.requests, ElementsAre("reportUser Me>Troll"));
    EXPECT_EQ(TextOf("_txtMessageReport"), Qelm_Language::GetTextByKey("generic.label.reportSent"));
}

// --- The drawer ---

TEST_F(FriendsTest, TheListShowsWhereEachIsAndWhatCanBeDone) {
    // The expected order is: requests received, friends online, friends offline, requests sent. Of
    // the friends only D can be visited: F is in no room, C is where the player is, and B is
    // offline. D's room id "Forest_1" is shown as "Forest - 1".
    GameData::friendsBag().Initialize(
        {Player("B"), Online("C", "room"), Online("D", "Forest_1"), Online("F")});
    GameData::friendsRequestsReceivedBag().Initialize({Player("A")});
    GameData::friendsRequestsSentBag().Initialize({Player("E")});
    OpenDrawer("tabFriends");
    EXPECT_THAT(CardsOf("UI_FriendlistManager"),
                ElementsAre("A: Wants to be friends _btnAccept _btnDecline",
                            "F: Zaredo Zaded no _btnGo _btnDelete",
                            "D: Forest - 1 _btnGo _btnDelete", //
                            "C: room no _btnGo _btnDelete",    // the player is there
                            "B: Last seen 12/23/2026\u00A014:03 no _btnGo _btnDelete",
                            "E: Request sent _btnCancel"));

    // The list is open, so this also checks that a card is brought up to date in place.
    Deliver(IncomingFriendListGetFriendsState({{Online("B", "Park")}}));
    EXPECT_THAT(CardsOf("UI_FriendlistManager"), Contains("B: Park _btnGo _btnDelete"))
        << "he has just come online";
}

TEST_F(FriendsTest, WhatEndsAFriendshipIsAskedTwice) {
    GameData::friendsBag().Initialize({Player("B")});
    GameData::friendsRequestsReceivedBag().Initialize({Player("A"), Player("C")});
    GameData::friendsRequestsSentBag().Initialize({Player("E")});
    OpenDrawer("tabFriends");
    const auto tap = [this](const char* button) { TapIn("UI_FriendlistManager", button); };
    tap("_btnDecline");
    EXPECT_EQ(TextOf("UI_FriendlistConfirmationPanel/_txtUserName"), "A");
    // The back key closes the question alone and counts as no, so nothing has been sent.
    world.System<Input>().FeedKey(Key::Back);
    Step(0.5f);
    EXPECT_FALSE(IsShown("UI_FriendlistConfirmationPanel/container"));
    EXPECT_THAT(server.requests, IsEmpty());
    tap("_btnDecline");
    Tap("_btnRed");
    Step(0.3f);
    // The pair keeps the direction of the request, so A, who asked, comes first even though it is
    // the player who answers.
    EXPECT_THAT(server.requests, ElementsAre("friendlistRequestResponse A>Me"));
    EXPECT_EQ(GameData::friendsBag().GetAmountItems(), 1) << "declined";

    // With A gone, C's is the first button. Accepting and, further down, cancelling an own request
    // act at once; declining and deleting ask first and need _btnRed.
    tap("_btnAccept");
    EXPECT_THAT(CardsOf("UI_FriendlistManager"),
                ElementsAre(HasSubstr("C"), HasSubstr("B"), HasSubstr("E")));
    EXPECT_EQ(GameData::friendsBag().GetAmountItems(), 2);
    // C is now the topmost friend, so it is he who is deleted and B who remains.
    tap("_btnDelete");
    Tap("_btnRed");
    Step(0.3f);
    tap("_btnCancel");
    EXPECT_THAT(CardsOf("UI_FriendlistManager"), ElementsAre(HasSubstr("B")));
}

TEST_F(FriendsTest, TheSearchOffersWhatFits) {
    // The player himself can be found as well, and "Ben²" is there to be told apart from "Ben",
    // who has already asked.
    server.players = {Player("Eve"), Player("Ben"), Player("Ben²"),
                      std::make_shared<FriendlistUserInformation>(GameData::userInformation())};
    GameData::friendsRequestsReceivedBag().Initialize({Player("Ben")});
    OpenDrawer("tabFind");
    // The cards can be read straight after the tap, because the server answers while the search is
    // being sent.
    const auto find = [this](const std::string& name) {
        The<TextEntry>("UI_FindUserManager/_inputField").SetText(name);
        Tap("_btnFind");
        return CardsOf("UI_FindUserManager");
    };
    EXPECT_THAT(find("Nobody"), IsEmpty());
    EXPECT_TRUE(IsShown("UI_FindUserManager/_txtCentralMsg"));
    // His own card appears, but without any button.
    EXPECT_THAT(find("Me"), ElementsAre(testing::Not(HasSubstr("_btn"))));
    EXPECT_THAT(find("Ben"), ElementsAre(HasSubstr("_btnAccept _btnDecline")));
    EXPECT_THAT(find("Ben²"), ElementsAre(HasSubstr("_btnAddFriend"))) << "somebody else";
    EXPECT_FALSE(IsShown("UI_FindUserManager/_txtCentralMsg"));
    EXPECT_THAT(find("Eve"), ElementsAre(HasSubstr("_btnAddFriend")));
    // Eve is left from the search before, since an empty name does not start a new one.
    EXPECT_THAT(find(""), ElementsAre(HasSubstr("Eve"))) << "no name, no search";
    TapIn("UI_FindUserManager", "_btnAddFriend");
    EXPECT_THAT(CardsOf("UI_FindUserManager"), ElementsAre("Eve: Request sent _btnCancel"));

    // Closing the drawer keeps the result, while changing to another tab and back clears it.
    Tap("UI_OpenChatPanel/_btnClose");
    Step(1);
    Tap("openChatBtn");
    Step(1);
    EXPECT_THAT(CardsOf("UI_FindUserManager"), ElementsAre(HasSubstr("Eve"))) << "as it was";
    Tap("tabHistory");
    Tap("tabFind");
    EXPECT_THAT(CardsOf("UI_FindUserManager"), IsEmpty());
}

TEST_F(FriendsTest, TheBackKeyLeavesTheDrawerForLast) {
    OpenDrawer("tabFriends");
    // Opens the bank over the drawer, so the first back key has to close the bank and leave the
    // drawer to the second.
    Tap("_holderGoldCoins");
    Step(0.5f);
    ASSERT_TRUE(IsShown("UI_BankBundleManager/container"));
    world.System<Input>().FeedKey(Key::Back);
    Step(1);
    EXPECT_FALSE(IsShown("UI_BankBundleManager/container"));
    EXPECT_TRUE(IsShown("UI_OpenChatPanel/container"));
    world.System<Input>().FeedKey(Key::Back);
    Step(1);
    EXPECT_FALSE(IsShown("UI_OpenChatPanel/container"));
}

// --- While the player does something else ---

TEST_F(FriendsTest, NewsSlideInAndWaitAtTheButton) {
    const auto push = [](const char* id, const User& send, const User& received) {
        Deliver(IncomingFriendlistChange(id, send, received));
    };
    const std::string me = GameData::userInformation().userId;
    const char* toast = "UI_FriendlistNotificationManager/container";
    EXPECT_FALSE(IsShown("openChatBtn/_imgBubble"));

    // The receiver is a null pointer here; news of a request must do with the sender.
    push("friendlistAddFriendReceived", Player("A"), {});
    EXPECT_EQ(TextOf("UI_FriendlistNotificationManager/_txtName"), "A");
    EXPECT_EQ(TextOf("openChatBtn/_txtPendingFriendsRequests"), "1");
    // A's notice begins at 0 s and B's replaces it at 2 s. It still shows at 5 s and is gone at 6
    // s, so a notice lasts between 3 and 4 seconds. Had the clock not begun anew, it would have
    // ended before 5 s.
    Step(2);
    push("friendlistNewFriend", Player(me), Player("B"));
    EXPECT_EQ(TextOf("UI_FriendlistNotificationManager/_txtName"), "B");
    Step(3);
    EXPECT_TRUE(IsShown(toast)) << "its time has begun anew";
    Step(1);
    EXPECT_FALSE(IsShown(toast));

    // A friendship of the player with himself is no news and shows nothing.
    push("friendlistNewFriend", Player(me), Player(me));
    EXPECT_FALSE(IsShown(toast));
    // A's was the one open request, so the mark at the button goes with it.
    push("friendlistCancelRequest", Player("A"), Player(me));
    EXPECT_FALSE(IsShown("openChatBtn/_imgBubble"));
}
