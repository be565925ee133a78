/*
 * Drives the chat of a room from both ends: the player types and taps through the HUD, while other
 * people's lines arrive as delivered server messages. What comes of it is read back from a user's
 * bubble, from the history list and from screen rectangles. Time passes through Step, so a check
 * on fading, moving or scrolling depends on the steps taken before it. The layout tests move
 * figures by hand and then measure the bubbles' plates and tails.
 */
#include "rooms/hud/Fixture.h"

#include "avatars/AvatarsManager.h"
#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "protocol/Deliver.h"
#include "protocol/avatar/Actions.h"
#include "protocol/dropSystem/Drops.h"
#include "protocol/room/RoomUsers.h"
#include "social/ChatHistoryManager.h"
#include "social/UI_AvatarManager.h"
#include "social/UI_EmojisManager.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// The room is entered in the constructor, so room() can be used from a test's first line. The two
// strings at the end are initialised before that constructor body runs, so they hold the user as
// he was before entering.
class ChatTest : public RoomHudTest {
protected:
    ChatTest() { Enter(2); }

    // Types into the device's keyboard; the fan of the chat must be open.
    void Say(const std::string& text) {
        // The text and the Enter key go into separate steps, so the line is already in the entry
        // when Enter sends it.
        Tap("_btnOpenChat");
        world.System<Input>().FeedText(text);
        Step(0.1f);
        world.System<Input>().FeedKey(Key::Enter);
        Step(0.1f);
    }
    // Every guest is put on the same tile, and without an id of his own he is "guest".
    void AddGuest(const std::string& name, const std::string& id = "guest") {
        EnteredUser guest;
        guest.avatarData.userInformation.userId = id;
        guest.avatarData.userInformation.userName = name;
        guest.avatarData.gridx = guest.avatarData.gridy = 6;
        guest.avatarData.gridz = 2;
        Deliver(IncomingUserEnterRoom(guest));
    }
    // A user without a bubble and a bubble without text both give "", so this cannot tell them
    // apart.
    std::string BubbleOf(const char* userId) {
        const auto* bubble =
            The<UI_EmojisManager>("UI_EmojisManager").GetBubbleControllerByUserId(userId);
        return bubble ? bubble->text().shownText() : "";
    }
    // Joins name and text as the bubble does, so the same literal can be compared with both.
    std::vector<std::string> Said() {
        std::vector<std::string> lines;
        for (const auto& line : room().GetComponent<ChatHistoryManager>()->GetChatList()) {
            lines.push_back(line.userName + ": " + line.chatMessage);
        }
        return lines;
    }
    std::string me = GameData::userInformation().userId;
    std::string name = GameData::userInformation().userName;
};

TEST_F(ChatTest, WhatIsTypedAppearsOverTheFigureAndInTheHistory) {
    std::vector<UI_AvatarManager::CHAT_RESULT> results;
    // The event is static and the handler writes into a local vector, so it must not be called
    // once this test has returned.
    UI_AvatarManager::OnChatResult +=
        {&world.System<Input>(), [&](auto result) { results.push_back(result); }};
    Tap("_iconChat");
    Step(0.6f);
    Say("Hallo, <b>Welt</b>!");
    EXPECT_EQ(BubbleOf(me.c_str()), name + ": Hallo, <b>Welt</b>!");

    // A refused line opens a panel, which has to be closed before the next one is typed.
    Say("so ein shit");
    EXPECT_TRUE(IsShown("UI_AdminPanel/container"));
    Tap("UI_AdminPanel/_btnOk");
    Say("");
    // Neither the refused nor the empty line gets into the history, though both report a result
    // below.
    EXPECT_THAT(Said(), ElementsAre(name + ": Hallo, <b>Welt</b>!"));
    using enum UI_AvatarManager::CHAT_RESULT;
    EXPECT_THAT(results, ElementsAre(SENT, DENY, EMPTY));
}

TEST_F(ChatTest, EachHasOneBubbleForAWhile) {
    AddGuest("<color=red>Eve");
    Deliver(IncomingUserOpenChat({"guest", "<link=x>tap"}));
    // Nobody of this id is in the room, so his line must not reach the history.
    Deliver(IncomingUserOpenChat({"nobody", "Boo"}));
    EXPECT_EQ(BubbleOf("guest"), "<color=red>Eve: <link=x>tap");
    EXPECT_THAT(Said(), ElementsAre("<color=red>Eve: <link=x>tap"));

    // The line starts at 0 s and the level replaces it at 3 s. At 6 s the level is still there,
    // and at 7.5 s it is gone. A bubble thus lasts at least 3 and less than 4.5 seconds, and a
    // clock still running from the first line would have ended before 6 s.
    Step(3);
    Deliver(IncomingUserLevelUp({"guest", 7}));
    EXPECT_EQ(BubbleOf("guest"), "7") << "in place of the line";
    Step(3);
    EXPECT_EQ(BubbleOf("guest"), "7") << "its time has begun anew";
    Step(1.5f);
    EXPECT_EQ(BubbleOf("guest"), "");

    CollectedDrop drop{.idUser = "guest"};
    // Of the two numbers it is the last one, 20, that the bubble shows.
    drop.prizeStruct.listUserStatisticInformation = {{"guest", {}, 50, 20}};
    Deliver(IncomingDropItemColect(drop));
    EXPECT_EQ(BubbleOf("guest"), "20");
    Deliver(IncomingUserLeaveRoom({"guest"}));
    // Far shorter than a bubble lasts, so it is the leaving that removes it and not the time.
    Step(0.1f);
    EXPECT_EQ(BubbleOf("guest"), "");
}

TEST_F(ChatTest, WhoStandsAtTheEdgeCanStillBeRead) {
    Deliver(IncomingUserOpenChat({me, "Come over here, all of you, I have found the cat again"}));
    SceneObject& figure = room().avatarsManager()->myAvatarController()->object();
    const Rect picture = The<RectTransform>("UI_EmojisManager").ScreenRect();
    // Dividing by the root of two gives a vector of length one, so `aside` below is a distance in
    // world units.
    const Vec3 middle = figure.position(), toTheRight = Vec3(1, 0, 1) / std::sqrt(2.0f);
    int seen = 0;
    // Tries 32 places, from -8 to 7.5.
    for (float aside = -8; aside < 8; aside += 0.5f) {
        figure.SetPosition(middle + toTheRight * aside);
        Step(0.02f);
        const float tail = The<RectTransform>("_bubblesInScreen/tail").ScreenRect().Center().x;
        // Where the tail itself is too near a side or beyond it, the plate is not held to the
        // picture. The margin is wider on the left, 150 against 50.
        if (tail < picture.min.x + 150 || tail > picture.max.x - 50) continue;
        ++seen;
        const Rect plate = The<RectTransform>("_bubblesInScreen/plate").ScreenRect();
        EXPECT_GE(plate.min.x, picture.min.x) << aside;
        EXPECT_LE(plate.max.x, picture.max.x) << aside;
        EXPECT_LE(plate.max.y, picture.max.y) << aside;
    }
    // Without this the test would pass even if every place had been skipped above.
    EXPECT_GT(seen, 5);
}

TEST_F(ChatTest, WhoSitsSpeaksOverHisOwnHead) {
    AddGuest("Eve");
    AbstractAvatarController& guest = *room().avatarsManager()->GetAvatar("guest");
    guest.SetSeat(6);
    Deliver(IncomingUserChatMsg({"guest", 2}));
    Step(1);
    // The head is looked up after the step, so it is measured where the seated pose has brought
    // it.
    const Vec3 head = guest.object().FindBelow("Head")->position();
    EXPECT_NEAR(The<RectTransform>("_bubblesInScreen/tail").ScreenRect().Center().x,
                room().GetActiveCamera()->WorldToScreen(head).x, 10);
}

// Bubbles may take a moment to make way. At the screen's upper edge the other one moves down.
TEST_F(ChatTest, WhoStandSideBySideCanBothBeRead) {
    AddGuest("Eve");
    SceneObject& guest = room().avatarsManager()->GetAvatar("guest")->object();
    SceneObject& figure = room().avatarsManager()->myAvatarController()->object();
    const Vec3 middle = guest.position();
    // The second round lifts both figures by 3, to where the upper edge leaves no room above.
    for (const float up : {0.0f, 3.0f}) {
        guest.SetPosition(middle + Vec3(0, up, 0));
        // About 0.7 units apart, too close for two plates at the same height.
        figure.SetPosition(guest.position() + Vec3(0.5f, 0, 0.5f));
        Deliver(IncomingUserOpenChat({"guest", "Come over here, all of you!"}));
        Deliver(IncomingUserChatMsg({me, 2}));
        Step(1);
        std::vector<Rect> plates;
        for (const auto& bubble : Object("_bubblesInScreen").children()) {
            const SceneObject& plate = *bubble->FindBelow("plate");
            plates.push_back(plate.GetComponent<RectTransform>()->ScreenRect());
        }
        // In the second round the bubbles of the first are only a second old, so two plates also
        // means that each user's bubble was replaced and not added to.
        ASSERT_EQ(plates.size(), 2u);
        // Either bubble may have moved, so they are sorted by their lower edges. After that
        // plates[0] is the lower one, and the upper one has to begin above its top.
        std::ranges::sort(plates, {}, [](const Rect& plate) { return plate.min.y; });
        EXPECT_GT(plates[1].min.y, plates[0].max.y) << up;
        EXPECT_LE(plates[1].max.y, The<RectTransform>("_bubblesInScreen").ScreenRect().max.y + 1);
    }
}

// Bubbles make way for each other up to the screen's edge and down again, but not for ever.
TEST_F(ChatTest, AFullHomeMayTalkAllAtOnce) {
    for (int i = 1; i <= 20; ++i) {
        const std::string id = "guest" + std::to_string(i);
        AddGuest("Eve", id);
        // The texts grow from 3 to 60 letters, and since all guests share a tile, their bubbles of
        // different widths compete for one spot.
        Deliver(IncomingUserOpenChat({id, std::string(3 * i, 'x')}));
    }
    // Making way must come to an end within a step, or the test would hang here.
    Step(1);
    EXPECT_EQ(BubbleOf("guest1"), "Eve: xxx");
}

TEST_F(ChatTest, TheBarSendsWhatItsPicturesShow) {
    // Takes away the one emoji of this id, so that its button is shown but cannot be pressed.
    GameData::emojiBag().RemoveItem("2", 1);
    Tap("_iconEmoji");
    Step(0.6f);
    EXPECT_TRUE(The<Button>("emoji1").interactable());
    EXPECT_FALSE(The<Button>("emoji2").interactable()) << "not owned";
    Tap("emoji1");
    EXPECT_TRUE(The<UI_EmojisManager>("UI_EmojisManager").GetBubbleControllerByUserId(me));

    Tap("_iconAnimations");
    Step(0.6f);
    EXPECT_FALSE(IsShown("emoji1")) << "one fan at a time";
    std::vector<int> moves;
    // Listens to the incoming message, so a tap counts only once the server's answer has come
    // back.
    Qelm_Multiuser::Instance().Suscribe(
        IncomingUserPlayAnimation::Id,
        {&world.System<Input>(), [&](const Qelm_AbstractIncomingTrama& trama) {
             moves.push_back(trama.As<IncomingUserPlayAnimation>()->idAnimation);
         }});
    for (const char* move : {"move1", "move2", "move3", "move4", "move7"}) {
        Tap(move);
    }
    // The buttons are not in the order of the animations: move1 plays 3 and move4 plays 0.
    EXPECT_THAT(moves, ElementsAre(3, 1, 2, 0, 6)) << "guitar, wave, laugh, clap, the last dance";

    Tap("_iconChat");
    Step(0.6f);
    Tap("phrase7");
    // A ready-made phrase stands in the bubble without the speaker's name, unlike a typed line.
    EXPECT_EQ(BubbleOf(me.c_str()), Qelm_Language::GetTextByKey("chat.msg.id7"));
}

TEST_F(ChatTest, TheHistoryFollowsNewLinesUnlessOlderOnesAreRead) {
    const auto say = [&](int line) {
        Deliver(IncomingUserOpenChat({me, "line " + std::to_string(line)}));
    };
    const auto isShown = [&](int line) {
        for (auto* label : Object("UI_ChatHistoryManager").GetComponentsBelow<Label>()) {
            if (!label->shownText().ends_with("line " + std::to_string(line))) continue;
            const Rect window = The<RectTransform>("UI_ChatHistoryManager/_viewPort").ScreenRect();
            const float middle = label->GetComponent<RectTransform>()->ScreenRect().Center().y;
            // A label may exist outside the window, so a line counts as shown only if its middle
            // is inside.
            if (middle > window.min.y && middle < window.max.y) return true;
        }
        return false;
    };
    for (int line = 1; line <= 40; ++line) {
        say(line);
    }
    Tap("openChatBtn");
    Step(1);
    EXPECT_TRUE(isShown(40));
    say(41);
    Step(2);
    EXPECT_TRUE(isShown(41));

    // Scrolls up to older lines, which must stay in view when new ones come.
    auto& input = world.System<Input>();
    const Vec2 middle = The<RectTransform>("UI_ChatHistoryManager/_viewPort").ScreenRect().Center();
    input.FeedTouch(0, Touch::Phase::Began, middle);
    Step(0.1f);
    // Ten moves of 28 pull the content down by 280, which brings older lines into view. The finger
    // is lifted where the last move ended, and the long step after it lets the list come to rest.
    for (int i = 1; i <= 10; ++i) {
        input.FeedTouch(0, Touch::Phase::Moved, middle - Vec2(0, 28.0f * float(i)));
        Step(0.1f);
    }
    input.FeedTouch(0, Touch::Phase::Ended, middle - Vec2(0, 280));
    Step(3);
    EXPECT_FALSE(isShown(41));
    say(42);
    Step(2);
    EXPECT_FALSE(isShown(42));

    input.FeedKey(Key::Back);
    Step(1);
    EXPECT_FALSE(IsShown("UI_ChatHistoryManager/_viewPort"));
    EXPECT_EQ(world.sceneName(), "RoomScene") << "the back key has closed the drawer only";
}
