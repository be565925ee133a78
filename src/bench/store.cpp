/*
 * Signs in, enters the home and then times frames in three states: the bare room, the store at
 * rest over it, and the store under repeated flings. One world and one picture serve all of them,
 * so each state builds on the one before.
 */
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "bench/Game.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"

using bench::Report;
using bench::SecondsOf;
using engine::Touch;

// A drawn frame of the room, of the store that has been opened over it, and of the store while the
// player flings through everything that it sells.
BENCH(store) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    bench::SignIn();
    constexpr float Frame = 1 / 30.0f;
    bench::EnterHome(world, Frame);
    bench::Picture picture(world);
    const auto frame = [&] {
        world.Step(Frame);
        picture.Draw();
    };
    const auto rest = [&](const char* name) {
        // 60 frames of 1/30 second, so two seconds of game time for each state at rest.
        std::vector<double> frames;
        for (int i = 0; i < 60; ++i) {
            frames.push_back(SecondsOf(frame));
        }
        bench::ReportFrames(name, std::move(frames));
    };
    rest("room");
    Report("open_ms",
           1e3 * SecondsOf([&] { UI_SystemManager::Instance().Open(UI_ElementType::CATALOG); }));
    // These frames are not timed: they let two seconds pass, so that what follows the opening
    // doesn't count as the store at rest.
    for (int i = 0; i < 60; ++i) {
        frame();
    }
    rest("store");
    std::vector<double> frames;
    for (int fling = 0; fling < 40; ++fling) {
        for (int i = 0; i <= 8; ++i) {
            const auto phase = i == 0   ? Touch::Phase::Began
                               : i == 8 ? Touch::Phase::Ended
                                        : Touch::Phase::Moved;
            // A fling is nine touches at x 500, from y 100 (i = 0, Began) to y 500 (i = 8, Ended)
            // in steps of 50. Each is fed just before its own frame, which makes 360 timed frames.
            world.System<engine::Input>().FeedTouch(0, phase, {500, 100 + 50 * float(i)});
            frames.push_back(SecondsOf(frame));
        }
    }
    bench::ReportFrames("fling", std::move(frames));
}
