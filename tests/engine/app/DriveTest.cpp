#include "engine/app/Drive.h"
#include "engine/core/World.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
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
        screen.GetComponentBelow<Button>()->Clicked += {panel, [panel] { panel->SetActive(true); }};
    }

    // Plays the steps; true when all went well.
    bool Play(const std::string& steps) {
        std::ofstream(file) << steps;
        Drive drive(world, file);
        testing::internal::CaptureStdout();
        testing::internal::CaptureStderr();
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
    std::string printed, complaint;
    const std::string file = testing::TempDir() + "drive.txt";
};

} // namespace

TEST_F(DriveTest, PlaysEveryStep) {
    const std::string shot = testing::TempDir() + "drive.png";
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
    EXPECT_THAT(printed, HasSubstr("nick: Ann  Le\n"));
    EXPECT_THAT(printed, HasSubstr("panel  740 210  400x300\n"));
    EXPECT_TRUE(std::filesystem::exists(shot));
    std::filesystem::remove(shot);
}

TEST_F(DriveTest, AStepThatFailsTellsWhatIsThereInstead) {
    for (const char* step :
         {"wait dor", "tap panel", "gone door 1", "type hello", "text screen/x", "key f13",
          "sleep long", "dance", "tap", "drag door to", "release", "move 5 5", "shot"}) {
        EXPECT_FALSE(Play(std::string("sleep 0.1\n") + step + "\ntap door")) << step;
        EXPECT_THAT(complaint, HasSubstr(file + ":2: " + step + ": "));
        EXPECT_THAT(complaint, HasSubstr("door  240 320  200x80")) << step;
        EXPECT_FALSE(world.Find("panel")->isActive()) << "nothing after it is played";
    }
}
