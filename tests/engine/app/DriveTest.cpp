/*
 * Plays short scripts against a World and checks what the Drive prints, what it complains of and
 * how it leaves the scene. SetUp builds a door whose button opens a hidden panel with scrolling
 * rows. Play writes the script to a file, lets a Drive take it step by step while the world
 * advances a sixtieth of a second per turn, and keeps both output streams for the checks. Several
 * calls of Play in one test share the same world, so a later script meets whatever the earlier one
 * left behind.
 */
#include "engine/app/Drive.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "support/Graphics.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

using namespace engine;
using testing::HasSubstr;

namespace {

class DriveTest : public testing::Test {
protected:
    void SetUp() override {
        SceneObject& screen = InstantiateText(world, R"(<object name="screen"><Canvas/>
            <object name="door"><RectTransform position="-300 0" size="200 80"/><Shape/><Button/>
                <object name="text"><RectTransform anchor="stretch"/><Label text="&lt;b>Open&lt;/b>"/></object></object>
            <object name="panel" active="false"><RectTransform position="300 0" size="400 300"/><ScrollArea/>
                <object name="rows"><RectTransform anchor="stretchTop" size="0 900"/>
                    <object name="nick"><RectTransform anchor="top" size="300 60"/><TextEntry/></object>
                    <object name="far"><RectTransform anchor="bottom" size="300 60"/><Shape/></object>
                </object></object>
        </object>)");
        SceneObject* panel = screen.FindPath("panel");
        // The panel starts inactive and this click is what shows it, so the tests can tell from
        // the panel whether a tap on the door arrived.
        screen.GetComponentBelow<Button>()->Clicked += {panel, [panel] { panel->SetActive(true); }};
    }

    // Plays the steps; true when all went well.
    bool Play(const std::string& steps) {
        // The unnamed stream closes at the end of the statement, so the whole script is on disk
        // before the Drive gets its path.
        std::ofstream(file) << steps;
        Drive drive(world, file);
        testing::internal::CaptureStdout();
        testing::internal::CaptureStderr();
        // The script moves first and the world follows, so what a step sets off has a frame to
        // happen in before the next step looks.
        while (drive.Step()) {
            world.Step(1 / 60.0f);
            if (!drive.wantsPicture()) continue;
            TestDevice();
            RenderTarget target(64, 36);
            target.Clear(1, 0, 0, 1);
            drive.Drawn(target);
        }
        printed = testing::internal::GetCapturedStdout();
        complaint = testing::internal::GetCapturedStderr();
        return !drive.hasFailed();
    }

    World world;
    // Overwritten by each Play: they hold the output of the latest script only.
    std::string printed, complaint;
    const std::string file = testing::TempDir() + "drive.txt";
};

} // namespace

TEST_F(DriveTest, PlaysEveryStep) {
    const std::string shot = testing::TempDir() + "drive.png";
    // The rows are 900 high in a panel of 300, so "far" at their lower end is gone until the two
    // drags have pulled them up, and gone again once the held finger takes them back by 280. The
    // press that ends in 1 is a second finger, which is released by its own number while the first
    // stays down.
    EXPECT_TRUE(Play(R"(# a comment
        gone panel
        text door
        tap screen/door
        wait panel 1
        tap nick
        type Ann  Lee
        key backspace
        key enter
        text nick
        gone far
        drag nick to 940 700
        sleep 1.5
        tree panel
        drag 940 300 to 940 700
        sleep 2
        wait far
        press 940 500
        press 1000 300 1
        move 940 220
        release 1
        release
        gone far
        shot )" + shot))
        << complaint;
    EXPECT_THAT(printed, HasSubstr("door: Open\n"));
    // Both spaces of the typed text survive, and the backspace takes only the last letter.
    EXPECT_THAT(printed, HasSubstr("nick: Ann  Le\n"));
    // The place is a corner, not the middle: with the canvas centre at 640 360, the panel starts
    // at 640 + 300 - 200 = 740 and 360 - 150 = 210.
    EXPECT_THAT(printed, HasSubstr("panel  740 210  400x300\n"));
    EXPECT_TRUE(std::filesystem::exists(shot));
    std::filesystem::remove(shot);
}

// Cards fly in, loading screens cover them, and counters count up: a script that taps or looks too
// early would fail on a busy machine.
TEST_F(DriveTest, WaitsUntilThingsRestLieOpenAndSayWhatTheyShould) {
    SceneObject& door = *world.Find("door");
    SceneObject& loader = InstantiateText(world, R"(<object name="loader"><Canvas layer="1"/>
        <object name="dim"><RectTransform anchor="stretch"/><Shape/></object></object>)");
    const auto begin = [&](float opens) {
        loader.SetActive(true);
        world.Find("panel")->SetActive(false);
        CallLater(loader, opens, {&loader, [&] { loader.SetActive(false); }});
    };
    // Three delays overlap: the loader covers the door for 1 second, the door slides for 2, and
    // its text changes after 3. The tap has to outwait the first two and the text step the third.
    begin(1);
    SlideTo(*door.GetComponent<RectTransform>(), Vec2(-300, 250), 2);
    CallLater(door, 3, {&door, [&] { door.GetComponentBelow<Label>()->SetText("1,200"); }});
    EXPECT_TRUE(Play("tap door\nwait panel 0\ntext door is 1,200")) << complaint;

    // The cover now stays for 30 seconds, far beyond the patience that the script grants, so the
    // tap gives up and names what is in the way.
    begin(30);
    EXPECT_FALSE(Play("patience 2\ntap door"));
    EXPECT_THAT(complaint, HasSubstr("dim lies over it"));
    EXPECT_FALSE(Play("text door is 1,300"));
    EXPECT_THAT(complaint, HasSubstr("it says \"1,200\""));
}

TEST_F(DriveTest, FindsWhatCanBeSeenAmongNamesakes) {
    // The price in the first card is inactive and passed over: card/price finds the 2, and price#2
    // finds the 3.
    InstantiateText(world, R"(<object name="list"><Canvas/>
        <object name="card"><RectTransform size="50 50"/><Shape/>
            <object name="price" active="false"><RectTransform size="50 50"/><Label text="1"/></object></object>
        <object name="card"><RectTransform size="50 50"/><Shape/>
            <object name="price"><RectTransform size="50 50"/><Label text="2"/></object></object>
        <object name="card"><RectTransform size="50 50"/><Shape/>
            <object name="price"><RectTransform size="50 50"/><Label text="3"/></object></object>
        </object>)");
    const std::string other = testing::TempDir() + "prices.txt";
    std::ofstream(other) << "text card/price is 2\ntext list/card/price#2 is 3\n";
    EXPECT_TRUE(Play("play prices.txt")) << complaint;
    std::ofstream(other) << "# its own lines are counted\ntext card/price is 1\n";
    EXPECT_FALSE(Play("play prices.txt"));
    EXPECT_THAT(complaint, HasSubstr(other + ":2: text card/price is 1: it says \"2\""));
    std::filesystem::remove(other);
}

TEST_F(DriveTest, AStepThatFailsTellsWhatIsThereInstead) {
    // The causes differ: a misspelt name, a hidden panel, a door that stays, words that are
    // missing or unknown, and a release or move without a finger down.
    for (const char* step :
         {"wait dor", "tap panel", "gone door 1", "type hello", "text screen/x", "key f13",
          "sleep long", "dance", "tap", "drag door to", "release", "move 5 5", "shot"}) {
        EXPECT_FALSE(Play(std::string("sleep 0.1\n") + step + "\ntap door")) << step;
        EXPECT_THAT(complaint, HasSubstr(file + ":2: " + step + ": "));
        EXPECT_THAT(complaint, HasSubstr("door  240 320  200x80")) << step;
        // The last line of the script taps the door, which would open the panel if playing went on
        // after the failure.
        EXPECT_FALSE(world.Find("panel")->isActive()) << "nothing after it is played";
    }
}
