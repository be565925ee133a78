#include "engine/app/Program.h"
#include "engine/core/World.h"
#include "engine/render/Screen.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <thread>

using namespace engine;

// The game goes on where it was, on the date that the machine has reached.
static void SleepForAWhile() {
    Program program({.width = 64, .height = 36, .headless = true, .keepsTime = true});
    World& world = program.world();
    const auto sleep = [&world] {
        if (world.frame() == 2) std::this_thread::sleep_for(std::chrono::seconds(3));
        if (world.frame() == 4) world.Quit();
    };
    world.FrameBegan += {&world.System<Screen>(), sleep};
    program.Run();
    constexpr double Hiccup = 2; // of a busy machine
    const bool isOnDate = std::abs(world.UtcNow() - World::MachineUtc()) < Hiccup;
    std::_Exit(world.time() < Hiccup && isOnDate ? 0 : 1);
}

TEST(Program, SleepsWithoutLosingTheDate) {
    testing::GTEST_FLAG(death_test_style) = "threadsafe"; // a process of its own, for its Device
    EXPECT_EXIT(SleepForAWhile(), testing::ExitedWithCode(0), "");
}
