/*
 * Fills the track's catalog and bag from local data, enters the home, opens the track and times
 * every frame from then on. A single list collects the frames, and each report empties it, so a
 * frame counts for the phase during which it was drawn.
 */
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "bench/Game.h"
#include "data/GameData.h"
#include "data/bags/ZarvelTrackBag.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"
#include "offline/LocalBag.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"

using bench::SecondsOf;
using engine::Touch;

// A drawn frame of the progression track: while it opens behind flying leaves, at rest, and while
// the player flings through all its levels.
BENCH(track) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    bench::SignIn();
    (void)GameData::zarvelTrackCatalog().Initialize(
        LocalCatalogZarvelTrack::GetCatalogZarvelTrack());
    // Catalog and bag are filled before the track is opened further down.
    GameData::zarvelTrackBag().Initialize(LocalBag::GetBagZarvelTrack(1));
    constexpr float Frame = 1 / 30.0f;
    bench::EnterHome(world, Frame);
    bench::Picture picture(world);
    std::vector<double> frames;
    const auto frame = [&] {
        frames.push_back(SecondsOf([&] {
            world.Step(Frame);
            picture.Draw();
        }));
    };
    const auto report = [&](const char* name) {
        bench::ReportFrames(name, std::move(frames));
        // A vector that has been moved from holds an unspecified content, so it is cleared before
        // the next phase adds to it.
        frames.clear();
    };
    UI_SystemManager::Instance().Open(UI_ElementType::ZARVEL_TRACK);
    // The opening call itself isn't timed, but the frames right after it are: 45 of them, or 1.5
    // seconds of game time.
    for (int i = 0; i < 45; ++i) {
        frame();
    }
    report("leaves");
    for (int i = 0; i < 60; ++i) {
        frame();
    }
    report("rest");
    for (int fling = 0; fling < 40; ++fling) {
        for (int i = 0; i <= 8; ++i) {
            const auto phase = i == 0   ? Touch::Phase::Began
                               : i == 8 ? Touch::Phase::Ended
                                        : Touch::Phase::Moved;
            // The finger goes left along y 350, from x 1100 (i = 0) to x 300 (i = 8), 100 for each
            // frame.
            world.System<engine::Input>().FeedTouch(0, phase, {1100 - 100 * float(i), 350});
            frame();
        }
    }
    report("fling");
}
