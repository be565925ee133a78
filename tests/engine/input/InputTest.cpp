/*
 * Feeds touches and keys between steps and checks what a frame then sees of them. Events wait in
 * order until the world is stepped, and a finger's beginning gets a frame to itself, so its later
 * events move to the next frame.
 */
#include "engine/input/Input.h"
#include "engine/core/World.h"

#include <gtest/gtest.h>

using namespace engine;
using Phase = Touch::Phase;

TEST(Input, ATapBetweenTwoFramesIsSeenToBeginAndToEnd) {
    World world;
    Input& input = world.System<Input>();
    input.FeedTouch(1, Phase::Began, {5, 5});
    input.FeedTouch(1, Phase::Ended, {6, 5});
    input.FeedKey(Key::Back);
    world.Step(0);
    ASSERT_EQ(input.touches().size(), 1u);
    EXPECT_EQ(input.touches()[0].phase, Phase::Began);
    EXPECT_FALSE(input.Pressed(Key::Back)) << "what came after the end keeps its order";
    world.Step(0);
    EXPECT_EQ(input.touches()[0].phase, Phase::Ended);
    // The delta runs from the place seen in the frame before, 5 to 6 along x.
    EXPECT_EQ(input.touches()[0].delta, Vec2(1, 0));
    EXPECT_TRUE(input.Pressed(Key::Back));
    world.Step(0);
    EXPECT_TRUE(input.touches().empty());
}

// If a drag seemed to begin farther along, code that checks the touches once a frame would pick up
// the wrong object.
TEST(Input, ADragIsSeenToBeginWhereTheFingerCameDown) {
    World world;
    Input& input = world.System<Input>();
    input.FeedTouch(1, Phase::Began, {5, 5});
    input.FeedTouch(1, Phase::Moved, {60, 5});
    world.Step(0.1f);
    EXPECT_EQ(input.touches()[0].position, Vec2(5, 5));
    input.FeedTouch(1, Phase::Ended, {65, 5});
    world.Step(0.1f);
    // The move to 60 and the end at 65 fall into one frame, so the delta covers both: 65 - 5.
    EXPECT_EQ(input.touches()[0].delta, Vec2(60, 0));
    EXPECT_FLOAT_EQ(input.touches()[0].seconds, 0.2f);
}

TEST(Input, TwoFingersMoveOnTheirOwn) {
    World world;
    Input& input = world.System<Input>();
    input.FeedTouch(1, Phase::Began, {0, 0});
    input.FeedTouch(2, Phase::Began, {10, 0});
    world.Step(0);
    input.FeedTouch(2, Phase::Moved, {12, 0});
    input.FeedTouch(2, Phase::Moved, {15, 0});
    world.Step(0);
    EXPECT_EQ(input.touches()[0].phase, Phase::Stationary);
    EXPECT_EQ(input.touches()[1].phase, Phase::Moved);
    // Two moves of one finger between frames become a single step from 10 to 15.
    EXPECT_EQ(input.touches()[1].delta, Vec2(5, 0));
}
