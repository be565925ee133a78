#include "engine/app/Program.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <thread>
#include <vector>

using namespace engine;

// Each test runs in a process of its own: a process can have only one Device.

// After the sleep, game time goes on from where it stopped, and the date is the machine's.
static void SleepForAWhile() {
    Program program({.width = 64, .height = 36, .headless = true, .keepsTime = true});
    World& world = program.world();
    const auto sleep = [&world] {
        if (world.frame() == 2) std::this_thread::sleep_for(std::chrono::seconds(3));
        if (world.frame() == 4) world.Quit();
    };
    world.FrameBegan += {&world.System<Screen>(), sleep};
    program.Run();
    constexpr double Hiccup = 2; // seconds that a busy machine may lose
    const bool isOnDate = std::abs(world.UtcNow() - World::MachineUtc()) < Hiccup;
    std::_Exit(world.time() < Hiccup && isOnDate ? 0 : 1);
}

TEST(Program, SleepsWithoutLosingTheDate) {
    testing::GTEST_FLAG(death_test_style) = "threadsafe";
    EXPECT_EXIT(SleepForAWhile(), testing::ExitedWithCode(0), "");
}

// When the finger is lifted over another window, this one doesn't hear of it.
static void TurnToAnotherWindow() {
    Program program({.width = 64, .height = 36, .headless = true});
    World& world = program.world();
    std::vector<Touch::Phase> seen;
    world.System<Input>().Touched +=
        {&world.System<Screen>(), [&](const Touch& touch) { seen.push_back(touch.phase); }};
    const auto play = [&world] {
        SDL_Event event{};
        event.type = SDL_FINGERDOWN;
        if (world.frame() == 2) SDL_PushEvent(&event);
        event.type = SDL_WINDOWEVENT;
        event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
        if (world.frame() == 4) SDL_PushEvent(&event);
        if (world.frame() == 6) world.Quit();
    };
    world.FrameBegan += {&world.System<Screen>(), play};
    program.Run();
    std::_Exit(seen == std::vector{Touch::Phase::Began, Touch::Phase::Cancelled} ? 0 : 1);
}

TEST(Program, HoldsNothingWhenThePlayerTurnsToAnotherWindow) {
    testing::GTEST_FLAG(death_test_style) = "threadsafe";
    EXPECT_EXIT(TurnToAnotherWindow(), testing::ExitedWithCode(0), "");
}
