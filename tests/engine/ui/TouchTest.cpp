/*
 * Feeds a finger, keys and typed text into Input and checks what buttons, scroll areas, the device
 * keyboard and text entries make of them. Show builds a canvas from markup; the gesture helpers
 * then feed one event at a time and step the world by one frame after each. Time passes only
 * through these steps, so a tap takes two frames and anything that glides or grows back needs a
 * Wait. Screen positions have y growing upwards, with the middle of the canvas at (640, 360).
 */
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/DeviceKeyboard.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/TextEntry.h"

#include <gtest/gtest.h>

#include <functional>

using namespace engine;
using Phase = Touch::Phase;

namespace {

// A screen of 1280x720 whose canvas units are pixels, and a finger.
class TouchTest : public testing::Test {
protected:
    SceneObject& Show(const std::string& contents) {
        SceneObject& canvas =
            InstantiateText(world, "<object><Canvas/>" + contents + "</object>", nullptr, "test");
        world.Step(Frame);
        return canvas;
    }
    void Touch(Phase phase, Vec2 at) {
        input.FeedTouch(0, phase, at);
        world.Step(Frame);
    }
    void Tap(Vec2 at) {
        Touch(Phase::Began, at);
        Touch(Phase::Ended, at);
    }
    void Tap(const SceneObject* object) {
        Tap(object->GetComponent<RectTransform>()->ScreenRect().Center());
    }
    // The finger moves in equal parts and is already at its goal before it lifts. From y 300 to
    // 400 in six frames it goes about 16.7 pixels a frame, so the number of frames sets the speed
    // at which it lets go.
    void Drag(Vec2 from, Vec2 to, int frames = 6) {
        Touch(Phase::Began, from);
        for (int i = 1; i <= frames; ++i) {
            Touch(Phase::Moved, from + (to - from) * (float(i) / float(frames)));
        }
        Touch(Phase::Ended, to);
    }
    // Rounds up to whole frames: whatever is left of the time, however little, costs one more
    // step.
    void Wait(float seconds) {
        for (; seconds > 0; seconds -= Frame) {
            world.Step(Frame);
        }
    }
    void Type(const char* text) {
        input.FeedText(text);
        world.Step(Frame);
    }
    void Press(Key key) {
        input.FeedKey(key);
        world.Step(Frame);
    }
    // The counter is held by reference, so it must outlive every step that can still fire the
    // event.
    Callback<void()> Count(int& counter) {
        return {&input, [&counter] { ++counter; }};
    }

    static constexpr float Frame = 1 / 60.0f;
    World world;
    // Must stay below world, since members are initialised in the order of their declaration and
    // this one is taken from it.
    Input& input = world.System<Input>();
};

} // namespace

TEST_F(TouchTest, AButtonAnswersWithinTheFrameOfThePressAndWithItsSound) {
    SceneObject& screen = Show(R"(<object name="b"><RectTransform size="200 100"/><Shape/>
                                     <Button sound="MENU_CLICK"/></object>)");
    Interface& interface = world.System<Interface>();
    std::string heard;
    interface.SoundWanted += {&interface, [&](const std::string& sound) { heard += sound; }};
    int clicks = 0, released = 0;
    Button& button = *screen.child(0)->GetComponent<Button>();
    button.Clicked += Count(clicks);
    button.Released += Count(released);
    // The button's shape is the only thing drawn, so quad 0 is the button and the x of its right
    // vector follows its width.
    const Vec2 before = interface.drawList().quads.at(0).right;
    Touch(Phase::Began, {640, 360});
    // Touch has stepped a single frame, so both the smaller look and the sound must come within
    // it.
    EXPECT_LT(interface.drawList().quads.at(0).right.x, before.x);
    EXPECT_EQ(heard, "MENU_CLICK");
    Touch(Phase::Ended, {640, 360});
    EXPECT_EQ(clicks, 1);
    // Growing back takes a while after the finger lifts; by now the size must be exactly the
    // former one, not merely near it.
    Wait(0.3f);
    EXPECT_EQ(interface.drawList().quads.at(0).right, before);

    Touch(Phase::Began, {640, 360});
    Touch(Phase::Ended, {10, 10});
    EXPECT_EQ(clicks, 1) << "released beside it";
    // Released tells of every lifted finger, Clicked only of one lifted on the button: two presses
    // give two releases but one click.
    EXPECT_EQ(released, 2);
}

// A pressed button looks smaller: at its edge the finger then lifts beside it.
TEST_F(TouchTest, ATapAtTheEdgeOfAButtonCounts) {
    SceneObject& screen = Show(R"(
        <object><RectTransform size="800 600"/><Shape/></object>
        <object><RectTransform size="400 100"/><Shape/><Button/></object>)");
    int taps = 0;
    screen.child(1)->GetComponent<Button>()->Clicked += Count(taps);
    // The button reaches from x 440 to 840, so these taps land 3 and 5 pixels inside its left
    // edge. Once it has shrunk, the large shape behind it is what lies under the finger, and the
    // click must still go to the button that was pressed.
    Tap({443, 360});
    Tap({445, 360});
    EXPECT_EQ(taps, 2);
}

// On this screen a tap may miss a button by 14.4 pixels.
TEST_F(TouchTest, AThumbThatJustMissesAButtonPressesTheNearest) {
    SceneObject& screen = Show(R"(
        <object><RectTransform position="0 80" size="200 100"/><Shape/><Button/></object>
        <object><RectTransform position="0 -40" size="200 100"/><Shape/><Button/></object>
        <object><RectTransform position="300 0" size="100 100"/><Shape/><Button/></object>
        <object><RectTransform position="300 0" size="120 120"/><Shape/></object>)");
    int upper = 0, lower = 0, covered = 0;
    screen.child(0)->GetComponent<Button>()->Clicked += Count(upper);
    screen.child(1)->GetComponent<Button>()->Clicked += Count(lower);
    screen.child(2)->GetComponent<Button>()->Clicked += Count(covered);

    // The upper button covers y 390 to 490 and the lower one 270 to 370, which leaves a gap of 20.
    // Here the lower one is 15 pixels away; at 374 below it is 4 away and the upper one 16.
    Tap({640, 385}); // between the two, 5 pixels from the upper one
    EXPECT_EQ(upper, 1);
    Tap({640, 374});
    EXPECT_EQ(lower, 1);
    Tap({530, 440});
    EXPECT_EQ(upper, 2);
    // The upper button begins at x 540. The tap at 530 missed it by 10 pixels and counted; this
    // one misses by 20, beyond the 14.4, and does nothing.
    Tap({520, 440});
    Tap({875, 360}); // 5 pixels from what lies over the third
    EXPECT_EQ(upper + lower, 3);
    EXPECT_EQ(covered, 0);
}

TEST_F(TouchTest, ADoubleTapThatClosesAPanelPressesNothingBehindIt) {
    SceneObject& screen = Show(R"(
        <object><RectTransform size="200 100"/><Shape/><Button/></object>
        <object><RectTransform size="200 100"/><Shape/><Button/></object>)");
    SceneObject& panel = *screen.child(1);
    int behind = 0;
    screen.child(0)->GetComponent<Button>()->Clicked += Count(behind);
    panel.GetComponent<Button>()->Clicked += {&input, [&] { panel.SetActive(false); }};

    Tap({640, 360});
    EXPECT_FALSE(panel.isActive());
    Wait(0.1f);
    // Comes 0.1 seconds after the panel closed and a few pixels beside the first tap, as a quick
    // second tap does. The button behind now lies under the finger but must not take it.
    Tap({650, 355});
    EXPECT_EQ(behind, 0);
    Wait(0.3f);
    // After the pause two taps in a row both count, because the button that gets the second also
    // got the first. Ignoring every quick second tap would break this.
    Tap({640, 360});
    Tap({640, 360});
    EXPECT_EQ(behind, 2) << "both taps were meant for it";
}

TEST_F(TouchTest, AScrollAreaMovesItsContentsAndItsButtonsStillTap) {
    SceneObject& screen = Show(R"(
        <object name="list"><RectTransform size="400 300"/><ScrollArea/>
            <object name="rows"><RectTransform anchor="stretchTop"/><ContentFit width="false"/>
                <LinearLayout vertical="true" stretch="true"/>
                <object><RectTransform size="0 500"/><Shape/><Button/></object>
                <object><RectTransform size="0 500"/><Shape/><Button/></object>
            </object></object>)");
    ScrollArea& area = *screen.child(0)->GetComponent<ScrollArea>();
    int clicks = 0;
    screen.GetComponentBelow<Button>()->Clicked += Count(clicks);
    // Two rows of 500 in a window of 300 leave 700 to scroll.
    EXPECT_EQ(area.range(), 700);

    Tap({640, 360});
    EXPECT_EQ(clicks, 1);
    Drag({640, 300}, {640, 400});
    EXPECT_EQ(clicks, 1) << "a drag is no tap";
    const float released = area.offset();
    // The finger went up by 100 and the contents follow it about as far.
    EXPECT_NEAR(released, 100, 40);
    world.Step(Frame);
    EXPECT_GT(area.offset(), released) << "it glides on";
    // The area is still gliding, so this tap only brings it to rest. The tap at the start of the
    // test, on a resting list, did reach the button.
    Tap({640, 360});
    EXPECT_EQ(clicks, 1) << "the tap that stops it presses nothing";
    const float stopped = area.offset();
    Wait(0.5f);
    EXPECT_EQ(area.offset(), stopped);

    // Goes back down by 220 at about 7 pixels a frame, which is more than the list had been
    // scrolled, so it ends past its start. With no finger holding it, it returns to exactly 0.
    Drag({640, 450}, {640, 230}, 30);
    EXPECT_LT(area.offset(), 0) << "it gives way beyond the end";
    EXPECT_GT(area.offset(), -100);
    Wait(2);
    EXPECT_EQ(area.offset(), 0);

    input.FeedHover({640, 360});
    // The hover puts the pointer over the area first. The wheel then asks for far more than there
    // is, and the offset must stop at the range.
    input.FeedWheel(-100);
    Wait(2);
    EXPECT_EQ(area.offset(), 700);
}

TEST_F(TouchTest, TheDeviceKeyboardBringsALineOfItsOwn) {
    auto& keyboard = world.System<DeviceKeyboard>();
    struct Case {
        std::function<void()> close;
        KeyboardStatus status;
    };
    // Each row is a way to close the keyboard and the status it must leave. The closures run only
    // after Open, so _btnDone is looked up when the line is already there.
    for (const Case& test : {
             Case{[&] { Press(Key::Enter); }, KeyboardStatus::Done},
             Case{[&] { Tap(world.Find("_btnDone")); }, KeyboardStatus::Done},
             Case{[&] { Press(Key::Back); }, KeyboardStatus::Canceled},
             Case{[&] { Tap(Vec2(20, 20)); }, KeyboardStatus::LostFocus},
         }) {
        keyboard.Open("Find a friend", 4);
        world.Step(Frame);
        Type("Linus");
        EXPECT_EQ(keyboard.status(), KeyboardStatus::Visible);
        test.close();
        EXPECT_EQ(keyboard.status(), test.status);
        // The limit of 4 cuts "Linus" short. The text can still be read after every way of
        // closing, even when it was canceled.
        EXPECT_EQ(keyboard.text(), "Linu");
        EXPECT_EQ(input.textPlace(), std::nullopt);
    }
}

TEST_F(TouchTest, ATextEntryTakesWhatIsTypedUntilATapElsewhere) {
    SceneObject& screen = Show(R"(
        <object name="a"><RectTransform anchor="top" size="300 60"/><TextEntry limit="5"/></object>
        <object name="b"><RectTransform size="300 60"/><TextEntry password="true"/></object>)");
    TextEntry& first = *screen.child(0)->GetComponent<TextEntry>();
    TextEntry& second = *screen.child(1)->GetComponent<TextEntry>();
    int changes = 0;
    std::vector<KeyboardStatus> keyboard;
    first.ValueChanged += Count(changes);
    first.KeyboardChanged += {&input, [&](KeyboardStatus now) { keyboard.push_back(now); }};

    Type("lost");
    EXPECT_EQ(first.text(), "");
    Tap(screen.child(0));
    EXPECT_TRUE(input.textPlace());
    // The letter, the three signs of the tag and the thumb with its skin tone fill the five
    // places. The line break, the broken byte and the rest find no room.
    Type("a<b>👍🏽\n\xff!more");
    EXPECT_EQ(first.text(), "a<b>👍🏽") << "five characters, as a reader counts";
    Press(Key::Backspace);
    // Backspace took the whole thumb, skin tone included, and left "a<b>". Left puts the caret
    // before the ">", which is where the é goes in.
    Press(Key::Left);
    Type("é");
    EXPECT_EQ(first.text(), "a<bé>");
    Press(Key::Home);
    Press(Key::Delete);
    EXPECT_EQ(first.text(), "<bé>");
    // The typed run, the backspace, the é and the delete make one change each; moving the caret
    // makes none.
    EXPECT_EQ(changes, 4);

    Tap(screen.child(1));
    EXPECT_FALSE(first.isTyping());
    Type("secret");
    EXPECT_EQ(second.text(), "secret");
    EXPECT_EQ(second.shownText(), "••••••");
    Press(Key::Back);
    EXPECT_FALSE(second.isTyping());
    // The entry uses up the key that ends its typing, so whoever asks Input in the same frame does
    // not see it.
    EXPECT_FALSE(input.Pressed(Key::Back)) << "the screen behind stays open";
    EXPECT_FALSE(input.textPlace());

    // Forgets what the earlier taps reported, so the list holds just one opening and closing.
    keyboard.clear();
    Tap(screen.child(0));
    Press(Key::Enter);
    EXPECT_EQ(keyboard, (std::vector{KeyboardStatus::Visible, KeyboardStatus::Done}));
    Tap(screen.child(0));
    Tap({5, 5});
    EXPECT_FALSE(first.isTyping());
    Tap(screen.child(0));
    // The entry goes while it is being typed into. From here on first refers to a destroyed
    // object, so only the interface is asked.
    screen.child(0)->DestroyNow();
    Type("into nothing");
    EXPECT_EQ(world.System<Interface>().typing(), nullptr);
}
