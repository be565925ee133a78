/*
 * Loads the developer scenes and works them by clicks, signals and steps of time, then holds the
 * exercises to the lines they log and to their answers at the limits. Each scene test has a World
 * of its own, in which time passes only through Step, so a step stands between an action and its
 * effect. The exercises need no world: one test reads their results from a LogCapture, the other
 * calls their functions directly.
 */
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "services/signin/SignInKits.h"
#include "support/LogCapture.h"
#include "tools/scenes/CoderByte.h"
#include "tools/scenes/DashboardManager.h"

#include <gmock/gmock.h>

using Exercise = CoderByte;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(DeveloperScenes, Load) {
    for (const auto& entry :
         std::filesystem::directory_iterator(engine::ContentPath("scenes/tools"))) {
        SCOPED_TRACE(entry.path().filename());
        // A new log and a new world for each file, so a complaint belongs to the scene named in
        // the trace.
        LogCapture log;
        engine::World world;
        EXPECT_NO_THROW(engine::BuildSceneFromFile(world, "tools/" + entry.path().stem().string()));
        // The first log line is read only when the check fails, and then there is at least one.
        EXPECT_FALSE(log.Has("there is no")) << log.lines.front();
    }
}

TEST(DeveloperScenes, FriendsHoldStillInTheMiddleOfWhatTheyDo) {
    engine::World world;
    engine::BuildSceneFromFile(world, "tools/Friends");
    world.Step(0.1f);
    world.Find("StartAnimations")->GetComponent<engine::Button>()->Click();
    world.Step(0.1f);
    const auto hand = [&](const char* avatar) {
        return world.Find(avatar)->FindBelow("Hand_L")->position();
    };
    // These are copies taken after the click; 0.3 seconds later avatar2's hand must be at the same
    // place and avatar8's must not.
    const auto waving = hand("avatar2"), cheering = hand("avatar8");
    world.Step(0.3f);
    EXPECT_EQ(hand("avatar2"), waving);
    EXPECT_NE(hand("avatar8"), cheering) << "goes on";
}

TEST(DeveloperScenes, AWindowOverTheGameStopsItsTime) {
    engine::World world;
    engine::BuildSceneFromFile(world, "tools/Facebook");
    world.Step(0.1f);
    world.Find("Initialize")->GetComponent<engine::Button>()->Click();
    auto& kit = *services::SignInKits::Get().facebook;
    kit.GameShown.Invoke(false);
    const double before = world.time(), clock = world.UtcNow();
    world.Step(1);
    // The world's time stands still while its clock goes on by the second that was stepped.
    EXPECT_EQ(world.time(), before);
    EXPECT_NEAR(world.UtcNow(), clock + 1, 1e-3);
    kit.GameShown.Invoke(true);
    world.Step(1);
    // The hidden second isn't made up for: after two steps of one second, time has grown by 1.
    EXPECT_NEAR(world.time(), before + 1, 1e-3);
}

TEST(DeveloperScenes, DashboardWaitsForItsConnection) {
    engine::World world;
    auto& object = world.AddObject("Dashboard");
    auto& connection = object.AddComponent<OE_SmartfoxConnect>();
    auto& dashboard = object.AddComponent<DashboardManager>();
    // Three seconds without a connection must not make the dashboard ready; once the flag is set,
    // a single step does.
    for (int i = 0; i < 30; ++i) {
        world.Step(0.1f);
    }
    EXPECT_FALSE(dashboard.ready());
    connection.ready = true;
    world.Step(0.1f);
    EXPECT_TRUE(dashboard.ready());
}

TEST(Exercises, LogTheirResults) {
    const std::pair<void (*)(), std::vector<const char*>> exercises[] = {
        {Exercise::TestLinkq, {"result:5,8"}},
        {Exercise::exercice_1, {"GetValidUses: 1, 6, 15"}},
        {Exercise::exercice_2,
         {"CountCombos:1", "CountCombos:2", "CountCombos:2", "CountCombos:1",
          "CountCombosWithWildcard:1", "CountCombosWithWildcard:2", "CountCombosWithWildcard:0",
          "CountCombosWithWildcard:2"}},
        {Exercise::exercice_3, {"ProcessInput:ac", "ProcessInput:a", "ProcessInput:b"}},
        {Exercise::exercice_stacks, {"GetStacksUsed: 5"}},
        {Exercise::exercice_pathfinding,
         {"CanReachTarget:True", "CanReachTarget:True", "CanReachTarget:False"}},
        {Exercise::exercice_pathfindingEnergy,
         {"CanReachTargetWithEnergy:True", "CanReachTargetWithEnergy:False",
          "CanReachTargetWithEnergy:False"}},
        {Exercise::exercice_pathfindingDoors, {"CanReachGoal:True"}},
        {Exercise::exercice_Combinations_2, {"minTargetCost:11"}},
    };
    for (const auto& [exercise, expected] : exercises) {
        LogCapture log;
        exercise();
        // The number of lines must match exactly, which also keeps the index below within the log.
        // Each text may stand anywhere in its line, but the order counts.
        ASSERT_EQ(log.lines.size(), expected.size()) << expected.front();
        for (std::size_t i = 0; i < expected.size(); ++i) {
            EXPECT_NE(log.lines[i].find(expected[i]), std::string::npos) << log.lines[i];
        }
    }
}

TEST(Exercises, AnswerAtTheirLimits) {
    // The three given numbers come first, then 1+1+1=3 and 1+1+3=5.
    EXPECT_THAT(Exercise::Tribonacci({1, 1, 1}, 5), ElementsAre(1, 1, 1, 3, 5));
    EXPECT_THAT(Exercise::Tribonacci({1, 1, 1}, -1), IsEmpty());
    // The first entry yields 0 at a cost of 1 and can't help, so the second is needed, for 7.
    EXPECT_EQ(Exercise::MinCraftingCost({0, 1}, {1, 7}, 1), 7);
    // An entry can be used once: a yield of 1 doesn't reach 2, and -1 says so.
    EXPECT_EQ(Exercise::MinCraftingCost({1}, {1}, 2), -1);
    EXPECT_EQ(Exercise::CountCraftingCombinations({2, 1, 3}, 4), 5);
    // Sorted, -3 and 1 give the squares 9 and 1, which differ from 1 and 9 place by place.
    EXPECT_FALSE(Exercise::comp({-3, 1}, {1, 9})) << "squared after sorting";
    EXPECT_EQ(Exercise::ProcessInput("##"), "");
    // From -50 to -1 the sum is -1275, and the 1 at the end makes it -1274.
    EXPECT_EQ(Exercise::SumOfNumbers(-50, 1), -1274);
    EXPECT_THROW(Exercise::GetStacksUsed({1}, 0), std::invalid_argument);
    // There is no G on this map, and the grid has no edge to stop the search.
    EXPECT_FALSE(Exercise::CanReachGoal({{{2, 0}, "A"}})) << "it ends";
    // The goal lies at -40, so the search has to cover negative coordinates too.
    EXPECT_TRUE(Exercise::CanReachGoal({{{0, 5}, "b"}, {{1, 0}, "B"}, {{-40, 7}, "G"}}));
    // The way along the row passes two wood and one stone before G, exactly what is asked for.
    EXPECT_TRUE(Exercise::CanReachWithExactResources(
        {{{1, 0}, "wood"}, {{2, 0}, "wood"}, {{3, 0}, "stone"}, {{4, 0}, "G"}},
        {{"wood", 2}, {"stone", 1}}));
}
