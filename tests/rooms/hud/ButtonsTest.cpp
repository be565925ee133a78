/*
 * Checks the buttons over the room: leaving it, closing panels with the back key, and giving or
 * counting hearts. Taps and keys go in as real input, and the outcome is read from the scene name,
 * visible objects and message texts. The heart tests also deliver server messages, since what a
 * tap does depends on what the server has said before.
 */
#include "rooms/hud/Fixture.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/ui/Button.h"
#include "protocol/Deliver.h"
#include "rooms/hud/UI_ButtonHeart.h"
#include "rooms/hud/UI_ButtonZaredoZaded.h"

using namespace engine;

class RoomButtonsTest : public RoomHudTest {
protected:
    // Taps the heart and returns the message that appears; empty: none.
    std::string TapHeart() {
        Tap("iconHeart");
        if (!IsShown("UI_MsgPanelManager/container")) return {};
        const std::string text = TextOf("UI_MsgPanelManager/_txtDescription");
        // A message left open would be taken for a new one at the next call.
        UI_SystemManager::Instance().HideMessage();
        return text;
    }
    static std::string Text(const char* key) { return Qelm_Language::GetTextByKey(key); }
};

TEST_F(RoomButtonsTest, TheWayBackIsOpenUnlessItIsHeld) {
    Enter(2);
    auto& back = The<UI_ButtonZaredoZaded>("iconZaredoZaded");
    auto& input = world.System<Input>();
    // While the button is deactivated, neither the key nor a tap may leave the room.
    back.Deactivate();
    input.FeedKey(Key::Back);
    Tap("iconZaredoZaded");
    EXPECT_EQ(world.sceneName(), "RoomScene");
    back.Activate();

    Tap("iconBag");
    // The second tap comes 0.2 s after the first began and must not close the bag again.
    Tap("iconBag"); // out of habit
    Step(1);
    EXPECT_TRUE(IsShown("_imgIconBagOpen"));
    // The first press is used up by the open bag; only the next one, with nothing left to close,
    // leaves the room.
    input.FeedKey(Key::Back);
    Step(1);
    EXPECT_FALSE(IsShown("_imgIconBagOpen")) << "closed by another than the button";
    EXPECT_EQ(world.sceneName(), "RoomScene");

    input.FeedKey(Key::Back);
    Step(1);
    EXPECT_EQ(world.sceneName(), "ZaredoZaded");
}

TEST_F(RoomButtonsTest, TheBackKeyClosesWhatLiesOnTop) {
    Enter(3);
    Tap("_iconEmoji");
    Step(1);
    world.System<Input>().FeedKey(Key::Back);
    Step(1);
    EXPECT_FALSE(IsShown("faces"));

    Tap("iconBag");
    Step(1);
    Tap("iconHeart");
    // Listed from the top down, as the message lies over the bag. The ASSERT_TRUE of the second
    // round also proves that the first press closed the message alone.
    for (const char* open : {"UI_MsgPanelManager/container", "_imgIconBagOpen"}) {
        ASSERT_TRUE(IsShown(open)) << open;
        world.System<Input>().FeedKey(Key::Back);
        Step(1);
        EXPECT_FALSE(IsShown(open)) << open;
    }
    EXPECT_EQ(world.sceneName(), "RoomScene");
}

TEST_F(RoomButtonsTest, ButtonsWaitForTheirPanels) {
    Enter(2);
    using enum UI_ElementType;
    for (const auto& [button, panel] : {std::pair{"iconBag", BAG},
                                        {"iconCatalog", CATALOG},
                                        {"iconCraft", CATALOG_WORKSHOP},
                                        {"iconTasks", TASK_PANEL},
                                        {"_iconTrade", TRADE_PANEL}}) {
        // The expectation follows the panels that are registered, so a button without its panel
        // has to stay hidden.
        const bool exists = UI_SystemManager::Instance().GetElementByElementType(panel);
        EXPECT_EQ(IsShown(button), exists) << button;
    }
}

TEST_F(RoomButtonsTest, OwnersLearnWhoLovesTheirRoom) {
    Enter(3);
    EXPECT_EQ(TapHeart(), Text("heartPanel.label.noNeighborLoveYourRoom"));
    Deliver(IncomingRoomHeartModify({"guest", 1, true}));
    // A rising count needs time to run up, while the fall further down is checked without a step.
    Step(3);
    EXPECT_EQ(TextOf("_txtAmountHearts"), "1");
    EXPECT_EQ(TapHeart(), "1 neighbor loves your room!");
    Deliver(IncomingRoomHeartModify({"guest", 0, false}));
    EXPECT_EQ(TextOf("_txtAmountHearts"), "0") << "at once when one is taken back";
}

TEST_F(RoomButtonsTest, VisitorsGiveOneHeart) {
    Enter(3);
    // The room was entered as its owner; a different user id turns the player into a visitor.
    GameData::userInformation().userId = "visitor";
    auto& heart = The<UI_ButtonHeart>("iconHeart");
    int sent = 0;
    heart.OnSendHeart += {&heart, [&] { ++sent; }};
    EXPECT_EQ(TapHeart(), "");
    EXPECT_EQ(sent, 0) << "it is not known whether there is one already";

    // Only the second status concerns the player. Once it has come, a tap sends a heart; before,
    // the same tap did nothing.
    Deliver(IncomingRoomHeartMyStatus({"somebody", 2}));
    Deliver(IncomingRoomHeartMyStatus({"visitor", 1}));
    EXPECT_EQ(TapHeart(), "");
    EXPECT_EQ(sent, 1);
    Deliver(IncomingRoomHeartModify({"visitor", 5, true}));
    EXPECT_EQ(TapHeart(), Text("heartPanel.label.alreadyLoveThisRoom"));
    // The room is already loved here as well, so the lack of hearts must be tested first for this
    // message to appear.
    GameData::userInformation().heartsAvailable = 0;
    EXPECT_EQ(TapHeart(), Text("heartPanel.label.noHeartsAvailable"));
    EXPECT_EQ(sent, 1);
}
