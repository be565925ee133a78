/*
 * Builds small interface trees from XML, lets a world run for a counted number of frames and then
 * looks at what a player would see: scales, positions, texts and active flags. Input is fed
 * through the world's input system and is answered in the frames that follow, so a test has to run
 * some before it checks. Events end up in a notes component as one string, which shows their order
 * and their number at once. Each test has its own world, so nothing carries over from one to the
 * next.
 */
#include "Scripts/Qelm_Framework/EnterTextKeyboard.h"
#include "Scripts/Qelm_Framework/OnOffToogle.h"
#include "Scripts/Qelm_Framework/Qelm_RotateSceneObject.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/Qelm_UI_Tilting.h"
#include "Scripts/Qelm_Framework/ScreenFitting.h"
#include "Scripts/Qelm_Framework/UI_BirdTimer.h"
#include "Scripts/Qelm_Framework/UI_EffectButton.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_RoomMessage.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

#include <gtest/gtest.h>

using engine::SceneObject;
using engine::Vec2;
using engine::Vec3;

namespace {

class Widgets : public testing::Test {
protected:
    template<class T>
    T& Make(const std::string& xml) {
        // The result is dereferenced at once, so the XML must contain a T.
        return *engine::InstantiateText(world, xml).GetComponentBelow<T>(true);
    }
    // Thirty frames make one second, which turns the frame counts in the tests into times: Run(15)
    // is half a second.
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            world.Step(1 / 30.0f);
        }
    }

    engine::World world;
};

// Turns events into text. Selecting tab 0 adds +0, deselecting tab 1 adds -1, and a keyboard
// result adds its number, the typed text and a semicolon. An event that comes twice or too early
// therefore changes the string.
struct Notes : engine::Component {
    std::string text;
    void Selected(int tab) { text += "+" + std::to_string(tab); }
    void Unselected(int tab) { text += "-" + std::to_string(tab); }
    void Typed(EnterTextKeyboard::KEYBOARD_RESULT result, const std::string& typed) {
        text += std::to_string(int(result)) + typed + ";";
    }
};

} // namespace

TEST_F(Widgets, TabsCanBeDeselectedUnlessToldOtherwise) {
    for (const bool canDeselect : {true, false}) {
        const std::string flag = canDeselect ? "true" : "false";
        auto& tabs = Make<Qelm_TabManager>(R"(<object>
            <object name="a"><Button/><Qelm_TabController/></object>
            <object name="b"><Button/><Qelm_TabController/></object>
            <Qelm_TabManager _listTabController="a, b" _scaleFactor="2" _canDeselect=")" +
                                           flag + "\"/></object>");
        auto& notes = world.AddObject("notes").AddComponent<Notes>();
        tabs.OnTabSelected += {&notes, &Notes::Selected};
        tabs.OnUnselectTabSelected += {&notes, &Notes::Unselected};
        Run(1);
        tabs.GetTabByIndex(0)->GetComponent<engine::Button>()->Click();
        Run(3);
        // There are only tabs 0 and 1, so index 2 is refused and leaves no mark in the notes.
        EXPECT_FALSE(tabs.SetTab(2));
        EXPECT_TRUE(tabs.SetTab(1));
        Run(30);
        EXPECT_EQ(tabs.GetTabByIndex(0)->object().localScale(), Vec3(1));
        EXPECT_EQ(tabs.GetTabByIndex(1)->object().localScale(), Vec3(2));
        // Choosing the current tab again returns false either way. If deselecting is allowed, it
        // also reports -1 and leaves no current tab, hence index -1; otherwise tab 1 stays and
        // nothing is reported. Note that the earlier change from tab 0 to 1 reports no
        // deselection.
        EXPECT_FALSE(tabs.SetTab(1));
        EXPECT_EQ(notes.text, canDeselect ? "+0+1-1" : "+0+1");
        EXPECT_EQ(tabs.GetCurrentIndex(), canDeselect ? -1 : 1);
        tabs.DisableAllTabs();
        tabs.EnableTab(1);
        EXPECT_TRUE(tabs.IsOnlyThisTabEnable(1));
        EXPECT_FALSE(tabs.IsOnlyThisTabEnable(0));
        tabs.object().Destroy();
    }
}

TEST_F(Widgets, ASecondRoomMessageLastsAsLongAsTheFirst) {
    auto& message = Make<UI_RoomMessage>(R"(<object><Canvas/>
        <object name="m"><RectTransform/><UI_RoomMessage/>
            <object name="_txtMessage"><Label/></object></object></object>)");
    world.AddObject("camera").AddComponent<engine::Camera>();
    message.ShowMessageFromScreenPosition({0, 0, 5}, "one");
    Run(1);
    EXPECT_EQ(glm::round(message.GetComponent<engine::RectTransform>()->ScreenPosition()),
              Vec2(640, 360));
    Run(40);
    message.ShowMessageFromScreenPosition({0, 0, 5}, "two");
    // 61 frames have passed since the first message but only 20 since the second, which must still
    // be visible. After 30 more, the second is 50 frames old and has to be gone.
    Run(20);
    EXPECT_TRUE(message.object().isActive());
    Run(30);
    EXPECT_FALSE(message.object().isActive());
}

TEST_F(Widgets, TheLoadingScreenShowsOnlyWhatItIsGiven) {
    SceneObject& panel = engine::Instantiate(world, "panels/UI_LoaderScreen.xml");
    UI_LoaderScreen& loader = *UI_LoaderScreen::Instance();
    const auto visible = [&] {
        std::string names;
        for (const char* name :
             {"_imgBlackBackground", "_imgGreenBackground", "_imgLogo", "_labelDescription"}) {
            if (panel.FindBelow(name)->isActive()) names += name;
        }
        return names;
    };
    loader.OpenBlack("Wait", false);
    EXPECT_EQ(visible(), "_imgBlackBackground_labelDescription");
    loader.OpenGreen(true);
    EXPECT_EQ(visible(), "_imgGreenBackground_imgLogo");
    loader.SetText("Almost");
    loader.SetText("");
    // An empty text is ignored, so the one before it stays.
    EXPECT_EQ(panel.FindBelow("_labelDescription")->GetComponent<engine::Label>()->text(),
              "Almost");
    loader.CloseFade(0.5f);
    Run(10);
    // The fade lasts 15 frames and is 10 frames old when the screen is opened again. The 20 frames
    // after that go well past its end, so a fade that was not cancelled would show up here.
    loader.OpenBlack(false);
    Run(20);
    EXPECT_EQ(visible(), "_imgBlackBackground") << "the fade of before must not close it";
}

TEST_F(Widgets, ACountdownLeavesOutWholeDays) {
    auto& timer = Make<UI_BirdTimer>(R"(<object><Canvas/><object><RectTransform/><UI_BirdTimer/>
        <object name="_container"><object name="_txtTimer"><Label/></object></object></object>
        </object>)");
    const auto& text = *timer.object().GetComponentBelow<engine::Label>();
    timer.SetTime(((26 * 60 + 3) * 60 + 4) * 1000);
    // 26 hours are one day and 2 hours, and only the 2 are shown. The text is written at once,
    // without a frame in between.
    EXPECT_EQ(text.text(), "02:03:04");
    Run(1);
    EXPECT_FALSE(text.object().isActive());

    auto& nest = world.AddObject("nest");
    world.AddObject("camera").AddComponent<engine::Camera>();
    timer.StartTimer(1000, nest);
    // The nest is in front of the camera, behind it and in front again. The label must hide for
    // the middle case, where a projected point would mean nothing, and must come back afterwards.
    for (const float distance : {5.0f, -5.0f, 9.0f}) {
        nest.SetPosition({0, 1, distance});
        Run(1);
        EXPECT_EQ(text.object().isActive(), distance > 0);
    }
    // The nest is at height 1 and the camera at 0, yet the middle of the screen is expected: the
    // point that the timer follows lies one unit below the nest.
    EXPECT_EQ(glm::round(timer.GetComponent<engine::RectTransform>()->ScreenPosition()),
              Vec2(640, 360));
}

TEST_F(Widgets, TheKeyboardAnswersOnceForEachOpening) {
    auto& keyboard = Make<EnterTextKeyboard>("<object><EnterTextKeyboard/></object>");
    auto& notes = world.AddObject("notes").AddComponent<Notes>();
    keyboard.OnKeyboardResult += {&notes, &Notes::Typed};
    auto& input = world.System<engine::Input>();
    keyboard.OpenKeyboard("name", 5);
    Run(1);
    // The limit of 5 given on opening cuts off the exclamation mark.
    input.FeedText("Wilma!");
    Run(1);
    input.FeedKey(engine::Key::Enter);
    Run(3);
    EXPECT_EQ(notes.text, "0Wilma;");
    keyboard.OpenKeyboard("name", 5);
    Run(1);
    input.FeedKey(engine::Key::Back);
    // Back ends the input with result 3 and no text. The spare frames after each answer would
    // reveal a second one.
    Run(3);
    EXPECT_EQ(notes.text, "0Wilma;3;");
}

TEST_F(Widgets, TheBackKeyClicksACloseButtonThatIsSeen) {
    auto& button = Make<engine::Button>("<object><Button/><ClickedByBackKey/></object>");
    auto& notes = world.AddObject("notes").AddComponent<Notes>();
    button.Clicked += {&notes, [&notes] { notes.text += "closed;"; }};
    const auto back = [&] {
        world.System<engine::Input>().FeedKey(engine::Key::Back);
        Run(2);
    };
    Run(1);
    back();
    // The second press must not reach the button once it is inactive, so the note appears just
    // once.
    button.object().SetActive(false);
    back();
    EXPECT_EQ(notes.text, "closed;");
}

TEST_F(Widgets, ABlinkerShowsAndHides) {
    auto& blinker =
        Make<Qelm_UI_Tilting>(R"(<object><Qelm_UI_Tilting/><object name="_target"/></object>)");
    const SceneObject& target = *blinker.object().child(0);
    Run(1);
    blinker.SetActiveWithDelay(0.5f);
    Run(10);
    EXPECT_FALSE(blinker.active());
    // Overtakes the delayed start, which at 10 of its 15 frames has not switched the blinker on.
    // Counted from here, the target stays hidden for 21 frames, appears in the next and is hidden
    // again 15 later.
    blinker.SetActive(true);
    Run(21);
    EXPECT_FALSE(target.isActive());
    Run(1);
    EXPECT_TRUE(target.isActive());
    Run(15);
    EXPECT_FALSE(target.isActive());
}

TEST_F(Widgets, AnEffectStretchesItsButtonAgainAndAgain) {
    auto& effect = Make<UI_EffectButton>("<object><UI_EffectButton/></object>");
    const SceneObject& button = effect.object();
    for (int cycle = 0; cycle < 3; ++cycle) {
        Run(90); // a cycle takes 150 frames
        EXPECT_NEAR(button.localScale().x, 1.03f, 0.02f) << cycle;
        EXPECT_NEAR(button.localScale().y, 1.1f, 0.04f) << cycle;
        Run(60);
        EXPECT_NEAR(button.localScale().y, 1, 0.02f) << cycle;
    }
    Run(80);
    // This comes 80 frames into a cycle, while the button is stretched. It must return to exactly
    // 1, not to a value close to it.
    effect.Deactivate();
    Run(10);
    EXPECT_EQ(button.localScale(), Vec3(1));
}

TEST_F(Widgets, ASecondTurnReplacesTheFirst) {
    auto& turning =
        Make<Qelm_RotateSceneObject>(R"(<object><Qelm_RotateSceneObject _vel="0"/></object>)");
    auto& notes = world.AddObject("notes").AddComponent<Notes>();
    turning.RotateEffect({0, 90, 0}, 1, {&notes, [&notes] { notes.text += "first"; }});
    Run(15);
    EXPECT_NEAR(turning.object().localEuler().y, 45, 3);
    // The angles are added to the present ones: a full turn from 45 degrees ends at 45 again. The
    // 32 frames go just past its one second, and the first turn, stopped halfway, must never call
    // its callback.
    turning.RotateEffect({0, 360, 0}, 1, {&notes, [&notes] { notes.text += "second"; }});
    Run(32);
    EXPECT_NEAR(turning.object().localEuler().y, 45, 3);
    EXPECT_EQ(notes.text, "second");
}

TEST_F(Widgets, ScreensFitTheirDevice) {
    struct Case {
        Vec2 screen;
        float width;
    };
    // The ratios are 0.83, 1.5 and 2.78. Between 1 and 2 the width is interpolated, so 1.5 gives
    // 150; outside, it stays at 100 or 200.
    for (const Case& c : {Case{{600, 720}, 100}, {{1080, 720}, 150}, {{2000, 720}, 200}}) {
        world.System<engine::Screen>().SetSize(c.screen);
        auto& rect = Make<engine::RectTransform>(R"(<object><Canvas/><object><RectTransform/>
            <Qelm_AspectUtils _min="1" _max="2" _minResult="100" _maxResult="200" _type="WIDTH"/>
            </object></object>)");
        EXPECT_FLOAT_EQ(rect.Width(), c.width);
    }
}

TEST_F(Widgets, WhatIsOutOfSightIsSwitchedOff) {
    auto& camera = world.AddObject("camera").AddComponent<engine::Camera>();
    Make<OnOffToogle>(R"(<object position="0 0 20"><OnOffToogle _actorsToToogle="tree"/>
        <BoxCollider size="2 2 2"/><object name="tree"/></object>)");
    const SceneObject& tree = *world.Find("tree");
    Run(1);
    EXPECT_TRUE(tree.isActive());
    camera.object().SetLocalEuler({0, 180, 0});
    // The switch need not come in the very next frame; it has six, or 0.2 seconds.
    Run(6);
    EXPECT_FALSE(tree.isActive());
    camera.object().SetLocalEuler({0, 25, 0});
    Run(6);
    EXPECT_TRUE(tree.isActive());
}
