/*
 * Plays the game by touch from its launch, once along a recorded path to the quit and once with
 * random taps. Both tests feed a world frame by frame, the first through a Drive that reads its
 * steps from a file.
 */
#include "startup/Fixture.h"

#include "engine/app/Drive.h"
#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "support/TestFile.h"

class FirstMinute : public StartUpTest {};

TEST_F(FirstMinute, GoesByFingerFromLaunchToTheHubAndOut) {
    Launch();
    engine::Drive drive(world, TestFile("startup/FirstMinute.drive"));
    testing::internal::CaptureStdout();
    while (!world.hasQuit() && drive.Step()) {
        world.Step(Frame);
    }
    // The capture ends before the checks, so that their own messages are printed.
    const std::string printed = testing::internal::GetCapturedStdout();
    EXPECT_FALSE(drive.hasFailed());
    EXPECT_TRUE(world.hasQuit());
    EXPECT_NE(printed.find("Alle Zimmer"), printed.npos) << printed;
    EXPECT_EQ(Qelm_PersistentDataManager::GetString("currentLanguage"), "DE");
}

// Whatever a child's hand does, nothing may break.
TEST_F(FirstMinute, StandsAThousandTapsAnywhere) {
    Launch();
    ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    auto& input = world.System<engine::Input>();
    // A fixed seed gives the same taps in each run, so a failure can be repeated.
    engine::SeedRandom(7);
    for (int i = 0; i < 1000 && !world.hasQuit(); ++i) {
        const engine::Vec2 place(engine::RandomBetween(0, 1280), engine::RandomBetween(0, 720));
        input.FeedTouch(0, engine::Touch::Phase::Began, place);
        world.Step(Frame);
        // Every third touch is dragged before it ends.
        if (i % 3 == 0) input.FeedTouch(0, engine::Touch::Phase::Moved, place + engine::Vec2(90));
        world.Step(Frame);
        input.FeedTouch(0, engine::Touch::Phase::Ended, place);
        if (i % 50 == 0) input.FeedKey(engine::Key::Back);
        world.Step(Frame);
    }
}
