/*
 * Drives the message pop-up as a player would. A static Set call stores text, buttons, anchor and
 * callback, ShowMessage displays what was stored, and a click on a named button answers it. The
 * fixture loads the panel's own layout file, so names such as _btnAgree must match the objects in
 * there. Player collects the answers, which shows which buttons report and which stay silent.
 */
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Shape.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

using Messages = UI_MsgPanelManager;
using Anchor = Messages::AnchorPanel;
using Result = Messages::BUTTON_RESULT;

namespace {

struct Player : engine::Component {
    std::vector<Result> answers;
    void Answered(Result result) { answers.push_back(result); }
    // Runs inside the callback of the pressed button, so the next message is set and shown while
    // the old one is still being answered.
    void AskAgain(Result) {
        Messages::SetOnlyText("again", Anchor::MIDDLE_CENTER, false);
        UI_SystemManager::Instance().ShowMessage();
    }
};

class MessagePopUp : public testing::Test {
protected:
    void SetUp() override {
        engine::InstantiateText(world, R"(<object><Canvas/>
            <UI_SystemManager/>
            <include file="panels/UI_MsgPanelManager.xml"/></object>)");
    }
    // Shows whatever was stored last, so a second call repeats the same message. A full second
    // passes before anything is checked.
    void Show() {
        UI_SystemManager::Instance().ShowMessage();
        world.Step(1);
    }
    // Puts a space after each name, the last one included, so the expected strings end in a space
    // too. The order is that of the list, not of the layout.
    std::string VisibleButtons() {
        std::string names;
        for (const char* name :
             {"_btnClose", "_btnNext", "_btnAgree", "_btnDiscard", "_btnCloseCenter"}) {
            if (world.Find(name)->isActive()) names += std::string(name) + " ";
        }
        return names;
    }
    void Press(const char* name) { world.Find(name)->GetComponent<engine::Button>()->Click(); }
    bool isOpen() { return world.Find("_popUp")->isActive(); }

    LogCapture log;
    engine::World world;
    // Needs world above it, and answered below needs player, so the order of these members
    // matters.
    Player& player = world.AddObject("player").AddComponent<Player>();
    const Messages::ResultCallback answered{&player, &Player::Answered};
};

} // namespace

TEST_F(MessagePopUp, ShowsTheButtonsOfItsKindAndTellsWhichWasPressed) {
    Messages::SetDualButtonsType("Yes", "No", "Sure?", Anchor::MIDDLE_CENTER, true, answered);
    Show();
    EXPECT_EQ(VisibleButtons(), "_btnAgree _btnDiscard ");
    EXPECT_EQ(world.Find("_btnDiscard")->GetComponentBelow<engine::Label>()->text(), "No");
    Press("_btnDiscard");
    EXPECT_FALSE(isOpen());
    // Nothing is set anew here: the stored question and its callback survive the first answer.
    Show(); // the same question again
    Press("_btnAgree");

    Messages::SetNextButtonType("Look!", false, Anchor::UPPER_LEFT, answered);
    Show();
    EXPECT_EQ(VisibleButtons(), "_btnNext ");
    Press("_btnNext");

    Messages::SetCloseButtonType("Hm.", Anchor::UPPER_LEFT, false, answered);
    Show();
    EXPECT_EQ(VisibleButtons(), "_btnClose ");
    Press("_btnClose");
    EXPECT_FALSE(isOpen());

    Messages::SetOnlyText("…", Anchor::UPPER_LEFT, false);
    Show();
    EXPECT_EQ(VisibleButtons(), "");
    // The box is closed through the manager, without a button. Neither this nor _btnClose adds an
    // answer, although the close message was given the callback, so the list ends with NEXT.
    UI_SystemManager::Instance().HideMessage();
    EXPECT_EQ(player.answers, (std::vector{Result::DISCARD, Result::AGREE, Result::NEXT}));
}

TEST_F(MessagePopUp, WarnsOfOneQuestionOnly) {
    const auto colorOfYes = [this] {
        Messages::SetDualButtonsType("Yes", "No", "Sure?", Anchor::MIDDLE_CENTER, true, answered);
        Show();
        return world.Find("_btnAgree")->GetComponent<engine::Shape>()->style().fill;
    };
    const auto usual = colorOfYes();
    // Affects the question that is already stored. Setting that question again, as colorOfYes does
    // below, ends the warning and brings the usual colour back.
    Messages::SetWarning();
    Show();
    EXPECT_NE(world.Find("_btnAgree")->GetComponent<engine::Shape>()->style().fill, usual);
    EXPECT_EQ(colorOfYes(), usual);
}

TEST_F(MessagePopUp, AnAnswerMayBringTheNextMessage) {
    Messages::SetCloseTextButtonType("OK", "Done", Anchor::MIDDLE_CENTER, true,
                                     {&player, &Player::AskAgain});
    Show();
    EXPECT_EQ(VisibleButtons(), "_btnCloseCenter ");
    Press("_btnCloseCenter");
    // Closing the answered message must not take along the one that its callback has just shown.
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(world.Find("_txtDescription")->GetComponent<engine::Label>()->text(), "again");
}

// The whole message is visible and in its place on screens of every shape.
TEST_F(MessagePopUp, FitsTheScreen) {
    const std::string text = "A text that is long enough to need several lines in every language.";
    // Only the first size spells out its type; the element type of the list is deduced from it.
    for (const engine::Vec2 screen : {engine::Vec2(720, 720), {960, 720}, {1600, 720}}) {
        world.System<engine::Screen>().SetSize(screen);
        for (int anchor = 0; anchor < 6; ++anchor) {
            SCOPED_TRACE(std::to_string(screen.x) + " wide, anchor " + std::to_string(anchor));
            Messages::SetCloseTextButtonType("OK", text, Anchor(anchor), false, {});
            Show();
            const auto seen =
                world.Find("_popUp")->GetComponent<engine::RectTransform>()->ScreenRect();
            EXPECT_GE(seen.min.x, 0);
            EXPECT_GE(seen.min.y, 0);
            EXPECT_LE(seen.max.x, screen.x);
            EXPECT_LE(seen.max.y, screen.y);
            // Anchors 0 to 2 belong to the upper part: on a screen 720 high their centre must lie
            // above 432, while that of 3 to 5 must not. Both the cast and this limit depend on the
            // order of the enum.
            EXPECT_EQ(seen.Center().y > screen.y * 0.6f, anchor < 3);
        }
    }
}
