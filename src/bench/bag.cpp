/*
 * Measures how long the bag takes to open and how long its frames take while a finger drags
 * through it. FillBag turns the active catalog rows into bag items after the sign-in and before
 * the home is entered. Two equal passes of pulls report their frames separately, so work that is
 * done only once shows in the first.
 */
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "bench/Game.h"
#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"

using bench::Report;
using bench::SecondsOf;
using engine::Touch;

static void FillBag() {
    BagItems items;
    for (auto* row : GameData::objectCatalog().rows()) {
        if (!row->activeInCatalog) continue;
        items.push_back(std::make_shared<ObjectBagItem>(
            *row, std::to_string(row->idItem), row->materialInstance, row->extraPropsDefault));
    }
    GameData::objectBag().Initialize(items);
}

// The bag holds everything that the store sells, and the player scrolls through it twice: the first
// time its pictures are still being taken.
BENCH(bag) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    bench::SignIn();
    FillBag();
    constexpr float Frame = 1 / 60.0f;
    bench::EnterHome(world, Frame);
    const auto step = [&] { world.Step(Frame); };
    // The step belongs to the measured time, so work that opening leaves to the next frame counts
    // too.
    Report("open_ms", 1e3 * SecondsOf([&] {
                          UI_SystemManager::Instance().Open(UI_ElementType::BAG);
                          step();
                      }));
    for (const char* time : {"first", "again"}) {
        std::vector<double> frames;
        for (int pull = 0; pull < 80; ++pull) {
            auto& input = world.System<engine::Input>();
            // The first 40 pulls drag x from 1180 down to 100 in steps of 90, the other 40 drag it
            // back up. At 13 frames each, a pass gives 1040 frames.
            const bool isBack = pull >= 40;
            for (int i = 0; i <= 12; ++i) {
                const auto phase = i == 0    ? Touch::Phase::Began
                                   : i == 12 ? Touch::Phase::Ended
                                             : Touch::Phase::Moved;
                const float way = 90.0f * float(i);
                input.FeedTouch(0, phase, {isBack ? 100 + way : 1180 - way, 80});
                frames.push_back(SecondsOf(step));
            }
        }
        bench::ReportFrames(time, std::move(frames));
    }
}
