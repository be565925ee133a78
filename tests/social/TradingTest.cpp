/*
 * Plays whole trades between the player and a partner called Eve, whose moves are delivered as
 * server messages. The player's own moves are taps; TradeServer notes each as text and echoes it
 * back under his id, and the table is checked after that echo. With `late` set the echoes are held
 * back, which shows the panel while it waits and lets answers arrive after a trade has ended. The
 * tests read the visible buttons, the offered objects and the bag, so both the panel and the data
 * behind it are covered.
 */
#include "social/Fixture.h"

#include "data/avatars/RandomSkin.h"
#include "data/bags/BagItems.h"
#include "data/bags/ObjectsBag.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "social/trading/TradeManager.h"
#include "support/AnalyticsCapture.h"

#include <cstdlib>
#include <filesystem>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Plays the server's part in a trade. With `late` set, its answers wait for Answer.
class TradeServer : public FriendServer {
public:
    bool late = false;
    std::vector<std::string> asked; // "COMMAND WHAT"

    // Each branch notes the request before it replies, so `asked` also lists what is still waiting
    // for an answer. Friends, reports and the rest go on to FriendServer.
    void Send(const Qelm_AbstractTrama& trama) override {
        const std::string me = GameData::userInformation().userId;
        if (const auto* added = dynamic_cast<const OutputTradingsAddItem*>(&trama)) {
            Note("add", added->idInstanceObject);
            Reply(IncomingTradingsAddItem(
                {added->tradeIdInstance, me,
                 GameData::objectBag().GetItemById(added->idInstanceObject)}));
        } else if (const auto* removed = dynamic_cast<const OutputTradingDeleteItem*>(&trama)) {
            Note("delete", removed->idInstanceObject);
            Reply(IncomingTradingDeleteItem(
                {removed->tradeIdInstance, me, removed->idInstanceObject}));
        } else if (const auto* step = dynamic_cast<const OutputTradingsConfirmStep*>(&trama)) {
            Note("confirm", std::to_string(step->tradeStepConfirmationIndex));
            Reply(IncomingTradingsConfirmStep({*step, me}));
        } else if (const auto* end = dynamic_cast<const OutputTradingCancelOperation*>(&trama)) {
            Note("cancel", std::to_string(end->tradeIdInstance));
            Reply(IncomingTradingCancelOperation({end->tradeIdInstance}));
        } else if (const auto* line = dynamic_cast<const OutputTradingsInternalChat*>(&trama)) {
            // Notes both versions of the line, but the echo brings back the one without the
            // filter.
            Note("chat", line->chatMessage + "|" + line->chatMessageFiltered);
            Reply(IncomingTradingsInternalChat({line->tradeIdInstance, me, line->chatMessage}));
        } else {
            FriendServer::Send(trama);
        }
    }
    void Answer() {
        // The queue is emptied before the first delivery. A delivery may cause a new request,
        // whose reply then goes into the fresh queue and not into the one being walked through.
        for (const auto& reply : std::exchange(_waiting, {})) {
            Deliver(*reply);
        }
    }

private:
    void Note(const char* command, const std::string& what) {
        asked.push_back(std::string(command) + " " + what);
    }
    template<class T>
    void Reply(T reply) {
        // Replies pass through the queue even when they are not late, which keeps their order.
        // Those still held back go out with the first reply after `late` is cleared.
        _waiting.push_back(std::make_shared<T>(std::move(reply)));
        if (!late) Answer();
    }

    std::vector<std::shared_ptr<Qelm_AbstractIncomingTrama>> _waiting;
};

class TradingTest : public SocialTest {
protected:
    TradingTest() {
        // Replaces the server that SocialTest has just installed. The destructor there puts the
        // built-in one back for both.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&trades);
        GameData::objectBag().Initialize(Objects("mine", 12));
    }

    // Gives the ids name0, name1 and so on, and a different kind to each until the kinds run out.
    static BagItems Objects(const std::string& name, int count) {
        BagItems items;
        for (int i = 0; i < count; ++i) {
            items.push_back(Piece(name + std::to_string(i), i));
        }
        return items;
    }
    static std::shared_ptr<ObjectBagItem> Piece(const std::string& idInstance, int kind = 0) {
        const auto offline = LocalBag::GetBagObjects();
        // The kind wraps around the number of offline objects, so any count can be asked for.
        // `like` points into `offline`, which has to live until the copy is made.
        const auto& like = static_cast<const ObjectBagItem&>(*offline[kind % offline.size()]);
        return std::make_shared<ObjectBagItem>(*like.objCat, idInstance, like.materialInstance,
                                               like.extraProps);
    }

    // The partner has to be in the room first; an invitation from somebody who is not there opens
    // no panel.
    void EnterWithPartner() {
        Enter(2);
        AddGuest(Guest("Eve"), 6, 6);
    }
    static void BeginTrade(int id, const std::string& partner = "Eve") {
        Deliver(IncomingAskForNewTrade({id, Me(), partner}));
    }
    static std::string Me() { return GameData::userInformation().userId; }

    // Taps one of the objects `name` below `list`, by its number: a card, a place or a button.
    void TapCard(const char* list, const char* name, int index) {
        TapAt(list, name, index);
        Step(0.1f);
    }
    void TapAt(const char* list, const char* name, int index) {
        std::vector<SceneObject*> found;
        // The index counts hidden objects too, in the order of the tree. at() throws if there are
        // too few, so a tap cannot miss unnoticed.
        Collect(Object(list), name, found);
        const auto at = found.at(index)->GetComponent<RectTransform>()->ScreenRect().Center();
        auto& input = world.System<Input>();
        input.FeedTouch(0, Touch::Phase::Began, at);
        Step(0.1f);
        input.FeedTouch(0, Touch::Phase::Ended, at);
        Step(0.1f);
    }
    void Offer(int index) { TapCard("_tradeBagObjectManager/_content", "card", index); }
    // Counts places on the table, not cards in the bag: once the first object is taken back, the
    // next one moves to place 0.
    void TakeBack(int index) { TapCard("_userTradeSection1", "_listTradeCards", index); }
    void Press(int step) { TapCard("_userTradeSection1", "_buttonsTrade", step); }

    // The texts of the visible buttons, followed by "!" if they can be pressed.
    std::vector<std::string> Steps(const char* section) {
        std::vector<SceneObject*> buttons;
        Collect(Object(section), "_buttonsTrade", buttons);
        std::vector<std::string> texts;
        for (auto* button : buttons) {
            if (!button->isActive()) continue;
            texts.push_back(button->FindBelow("_txtTitle")->GetComponent<Label>()->shownText());
            if (button->GetComponent<Button>()->interactable()) texts.back() += "!";
        }
        return texts;
    }
    int Shown(const char* below, const char* name) {
        std::vector<SceneObject*> found;
        Collect(Object(below), name, found);
        return static_cast<int>(
            std::ranges::count_if(found, [](auto* each) { return each->isActive(); }));
    }
    int Offered(const char* section) { return Shown(section, "_snapshotObject"); }
    bool IsOpen() { return IsShown("UI_TradingPanel/container"); }

    // Walks depth first and also goes below a match. The starting object itself is not compared,
    // and `found` is added to, not cleared.
    static void Collect(SceneObject& object, std::string_view name,
                        std::vector<SceneObject*>& found) {
        for (const auto& child : object.children()) {
            if (child->name() == name) found.push_back(&*child);
            Collect(*child, name, found);
        }
    }

    // Already built when the constructor above passes on its address.
    TradeServer trades;
};

constexpr const char *Mine = "_userTradeSection1", *Theirs = "_userTradeSection2";

} // namespace

TEST_F(TradingTest, TwoPlayersExchangeWhatTheyOffer) {
    // Made before the trade begins, so that the opening of the panel is among the captured events.
    AnalyticsCapture analytics;
    EnterWithPartner();
    BeginTrade(7);
    Step(1);
    ASSERT_TRUE(IsOpen());
    EXPECT_EQ(TextOf("_userTradeSection2/_txtName"), "Eve");
    EXPECT_EQ(TextOf("_userTradeSection2/_txtEmpty"), "EMPTY");

    Offer(0);
    Offer(1);
    // The card is still in its place but its object is on the table, so this tap asks for nothing.
    Offer(1);
    EXPECT_THAT(trades.asked, ElementsAre("add mine0", "add mine1")) << "each once";
    EXPECT_EQ(Offered(Mine), 2);
    TakeBack(0);
    EXPECT_EQ(Offered(Mine), 1);
    // `enable` is off while an object lies on the table, and back on once it is taken back.
    EXPECT_TRUE(GameData::objectBag().GetItemById("mine0")->enable);
    EXPECT_FALSE(GameData::objectBag().GetItemById("mine1")->enable);

    Deliver(IncomingTradingsAddItem({7, "Eve", Piece("hers")}));
    // Taps the partner's object, which the player must not be able to remove.
    TapCard(Theirs, "_listTradeCards", 0);
    EXPECT_EQ(Offered(Theirs), 1) << "hers to take back";

    EXPECT_THAT(Steps(Mine), ElementsAre("Offer!"));
    EXPECT_THAT(Steps(Theirs), ElementsAre("Offer"));
    Press(0);
    // Place 0 holds mine1 by now. The offer has been confirmed, so the tap changes nothing.
    TakeBack(0);
    EXPECT_EQ(Offered(Mine), 1) << "an offer stands";
    Step(1);
    EXPECT_FALSE(IsShown("_tradeBagObjectManager/drawer"));
    EXPECT_THAT(Steps(Mine), ElementsAre("Offer", "Accept!"));
    // With the answer held back, the button must lose its "!" at once, so that it cannot be
    // pressed twice. The failure then gives it back.
    trades.late = true;
    Press(1);
    EXPECT_THAT(Steps(Mine), ElementsAre("Offer", "Accept"));
    Deliver(IncomingTradingsConfirmStep::Failed());
    EXPECT_THAT(Steps(Mine), ElementsAre("Offer", "Accept!")) << "too early: once more";
    trades.late = false;
    // Two answers arrive with this press: its own and the one held back from the first. The second
    // must do no harm.
    Press(1);
    // The inner pair is the trade's id and the step: 0 offers, 1 accepts.
    Deliver(IncomingTradingsConfirmStep({{7, 0}, "Eve"}));
    Deliver(IncomingTradingsConfirmStep({{7, 1}, "Eve"}));
    EXPECT_THAT(Steps(Theirs), ElementsAre("Offer", "Accept"));

    // After the id come the objects received and then those given. The bag changes at once, while
    // the panel stays for about a second before the reward takes its place.
    Deliver(IncomingTradingComplete({7, {Piece("hers")}, {Piece("mine1")}}));
    EXPECT_TRUE(GameData::objectBag().GetItemById("hers"));
    EXPECT_FALSE(GameData::objectBag().GetItemById("mine1"));
    EXPECT_TRUE(IsOpen());
    Step(1.2f);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA));
    EXPECT_THAT(analytics.events(), testing::IsSupersetOf({"custom_trading_open_panel",
                                                           "custom_trading_operation_complete"}));
}

TEST_F(TradingTest, NineObjectsAreOfferedAtMost) {
    EnterWithPartner();
    BeginTrade(7);
    // Delivered as messages and not tapped, so the limit is tested on what the server sends: of
    // eleven on each side, nine are shown.
    for (int i = 0; i < 11; ++i) {
        Deliver(IncomingTradingsAddItem({7, "Eve", Piece("hers" + std::to_string(i))}));
        Deliver(IncomingTradingsAddItem({7, Me(), Piece("mine" + std::to_string(i))}));
    }
    Step(1);
    EXPECT_EQ(Offered(Mine), 9);
    EXPECT_EQ(Offered(Theirs), 9);
    // The table is full, so tapping a card must not even ask the server.
    Offer(0);
    Offer(7);
    EXPECT_THAT(trades.asked, IsEmpty());
    TakeBack(3);
    EXPECT_EQ(Offered(Mine), 8);
    TakeBack(0);
    // The places follow the order of arrival, so place 3 held mine3.
    EXPECT_THAT(trades.asked, ElementsAre("delete mine3", "delete mine0"));
}

TEST_F(TradingTest, WhatThePartnerHasAcceptedStaysOnTheTable) {
    EnterWithPartner();
    BeginTrade(7);
    Step(1);
    Offer(0);
    EXPECT_EQ(Shown(Mine, "_imgDeleteItem"), 1);
    // Eve offers and accepts while the player has not offered yet. From then on his own objects
    // lose their delete marks too, though his offer is still open.
    Deliver(IncomingTradingsConfirmStep({{7, 0}, "Eve"}));
    Deliver(IncomingTradingsConfirmStep({{7, 1}, "Eve"}));
    EXPECT_EQ(Shown(Mine, "_imgDeleteItem"), 0) << "the server would refuse it";
    Deliver(IncomingTradingCancelOperation({7}));
    // Her confirmed offer stays visible and the word takes the place of the second step. Had she
    // confirmed nothing, as in the next test, it would stand alone.
    EXPECT_THAT(Steps(Theirs), ElementsAre("Offer", "Cancelled")) << "it was accepted before";
}

TEST_F(TradingTest, ATradeThatIsOffStaysOffWhateverComesLate) {
    EnterWithPartner();
    BeginTrade(7);
    Step(1);
    Offer(0);
    // From here the answers to the second object and to the offer are held back. mine0 is on the
    // table already.
    trades.late = true;
    Offer(1);
    Press(0);
    EXPECT_THAT(Steps(Mine), ElementsAre("Offer")) << "it waits for the server";
    Deliver(IncomingUserLeaveRoom({"somebody"}));
    EXPECT_THAT(Steps(Theirs), ElementsAre("Offer"));
    Deliver(IncomingUserLeaveRoom({"Eve"}));
    // Both answers now reach a trade that has ended. Neither may count: one object stays on the
    // table and no button comes back.
    trades.Answer();
    Step(1);
    EXPECT_TRUE(IsOpen());
    EXPECT_THAT(Steps(Mine), IsEmpty());
    EXPECT_THAT(Steps(Theirs), ElementsAre("Cancelled"));
    EXPECT_EQ(Offered(Mine), 1);
    EXPECT_EQ(Shown(Mine, "_imgDeleteItem"), 0);
    EXPECT_FALSE(IsShown("_tradeBagObjectManager/drawer"));
    EXPECT_FALSE(Object("_btnSend").GetComponent<Button>()->interactable()) << "nobody reads it";
    EXPECT_EQ(GameData::objectBag().GetAmountItems(), 12) << "nothing has left the bag";

    // The next trade begins with nothing of this one.
    AddGuest(Guest("Ben"), 4, 4);
    // `late` is still set. mine0, which lay on the old table, must be free again for this trade.
    BeginTrade(8, "Ben");
    Step(1);
    EXPECT_EQ(Offered(Mine), 0);
    EXPECT_THAT(Steps(Mine), ElementsAre("Offer!"));
    EXPECT_TRUE(GameData::objectBag().GetItemById("mine0")->enable);
    trades.asked.clear();
    // The answer to this is held back, so the trade is not yet over for the panel when the back
    // key comes. Cancelling must still be asked for only once.
    Tap("UI_TradingPanel/_btnClose");
    world.System<Input>().FeedKey(Key::Back);
    EXPECT_THAT(trades.asked, ElementsAre("cancel 8"));
}

TEST_F(TradingTest, WhatTheServerExchangedReachesTheBagsInAnyCase) {
    EnterWithPartner();
    // No trade 3 was ever opened here, yet the bags follow the server. The null among the given
    // objects has to be skipped.
    Deliver(IncomingTradingComplete({3, {Piece("hers")}, {Piece("mine0"), nullptr}}));
    EXPECT_TRUE(GameData::objectBag().GetItemById("hers"));
    EXPECT_FALSE(GameData::objectBag().GetItemById("mine0"));

    // A trade that begins while the end of the last one is still shown stays open.
    BeginTrade(7);
    Deliver(IncomingTradingComplete({7, {}, {Piece("mine1")}}));
    Step(0.5f);
    // The panel of trade 7 is due to close about a second after its end. Trade 8 begins half a
    // second into that time, and the two seconds after it would show a closing that was not called
    // off.
    BeginTrade(8);
    Step(2);
    EXPECT_TRUE(IsOpen());
    EXPECT_THAT(Steps(Mine), ElementsAre("Offer!"));
}

TEST_F(TradingTest, ARefusedInvitationSaysWhy) {
    EnterWithPartner();
    // Error 2 has a text of its own; 0 gets the general one.
    for (const auto& [error, key] :
         {std::pair{2, "label.tradeErrorUserInTrade"}, {0, "label.tradeErrorunexpected"}}) {
        Deliver(IncomingAskForNewTrade::Failed(2, {.errorId = error}));
        EXPECT_EQ(TextOf("UI_MsgPanelManager/_txtDescription"), Qelm_Language::GetTextByKey(key));
    }
    BeginTrade(7, "nobody");
    EXPECT_FALSE(IsOpen());
}

TEST_F(TradingTest, BothWriteToEachOther) {
    EnterWithPartner();
    BeginTrade(7);
    Step(1);
    const auto lines = [this] {
        std::vector<std::string> texts;
        for (auto* label : Object("_chatScrollContainer").GetComponentsBelow<Label>()) {
            texts.push_back(label->shownText());
        }
        return texts;
    };
    // Sends with an empty field, which must not reach the server: `asked` below holds a single
    // line.
    Tap("_tradeInternalChat/_btnSend");
    Tap("_tradeInternalChat/_inputField");
    world.System<Input>().FeedText("shit <b>");
    Tap("_tradeInternalChat/_btnSend");
    // The filter puts dots for the word and leaves the tag alone. The tag is then shown as plain
    // text, like the one in Eve's line.
    EXPECT_THAT(trades.asked, ElementsAre("chat shit <b>|... <b>"));
    Deliver(IncomingTradingsInternalChat({7, "Eve", "<link=x>no"}));
    // This line and the next are dropped, one for its sender, who is not the partner, the other
    // for its number, 6 instead of 7.
    Deliver(IncomingTradingsInternalChat({7, "nobody", "Boo"}));
    Deliver(IncomingTradingsInternalChat({6, "Eve", "old"}));
    EXPECT_THAT(lines(), ElementsAre(GameData::userInformation().userName + ": shit <b>",
                                     "Eve: <link=x>no"));
    // Begins while trade 7 is still open, so it is the new trade that clears the lines and brings
    // back the title of the empty chat.
    BeginTrade(8);
    EXPECT_THAT(lines(), IsEmpty());
    EXPECT_TRUE(IsShown("_txtTitleScrollChat"));
}

// TRADING_PICTURES=folder draws a trade into that folder.
TEST_F(TradingTest, Pictures) {
    const char* folder = std::getenv("TRADING_PICTURES");
    if (!folder) GTEST_SKIP();
    TestDevice();
    std::filesystem::create_directories(folder);
    SeedRandom(3);
    for (const ScreenShape& shape : ScreenShapes) {
        shape.Apply(world);
        // Filled for each shape with more objects than the other tests use, so that the drawer is
        // well stocked.
        GameData::objectBag().Initialize(Objects("mine", 24));
        GameData::userInformation().skin = GetRandomSkin(true, {}, RandomSkinColor::DEFAULT);
        Enter(2);
        UserInformation partner = Guest("Wolkenfängerin");
        partner.skin = GetRandomSkin(true, {}, RandomSkinColor::DEFAULT);
        AddGuest(partner, 6, 6);
        const auto shoot = [&](const char* name) {
            Shoot(std::string(folder) + "/" + shape.name + "_" + name + ".png");
        };
        const auto say = [&](const std::string& who, const char* text) {
            Deliver(IncomingTradingsInternalChat({7, who, text}));
        };

        BeginTrade(7, partner.userId);
        Step(3);
        shoot("begin");
        for (int i = 0; i < 4; ++i) {
            Offer(i);
        }
        // Fills Eve's side to its limit of nine. The kinds start at 20, so that they differ from
        // the four the player has just offered as far as there are enough kinds.
        for (int i = 0; i < 9; ++i) {
            Deliver(IncomingTradingsAddItem(
                {7, partner.userId, Piece("hers" + std::to_string(i), 20 + i)}));
        }
        say(partner.userId, "Hallo! Hast du noch einen Stuhl, der zu meinem Tisch passt?");
        say(Me(), "Klar, der blaue?");
        say(partner.userId, "Ja!");
        say(Me(), "Dann leg ich ihn dazu.");
        say(partner.userId, "Danke, du bist die Beste :)");
        Step(3);
        shoot("offers");
        Press(0);
        Step(2);
        shoot("offered");
        // Leaving ends the trade but not the panel, so the cancelled state can be drawn. The tap
        // after it closes the panel for the next shape.
        Deliver(IncomingUserLeaveRoom({partner.userId}));
        Step(1);
        shoot("cancelled");
        Tap("UI_TradingPanel/_btnClose");
    }
}
