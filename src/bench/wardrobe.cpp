/*
 * Opens the avatar customization in its own scene and times each change of tab together with the
 * steps that follow it. The world is stepped but no picture is drawn, so the figures leave drawing
 * out. Both passes run in the same world, which lets the second find whatever the first has
 * prepared.
 */
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "bench/Game.h"
#include "data/GameData.h"
#include "data/bags/BodyPartsBagManager.h"
#include "engine/core/World.h"
#include "engine/render/Device.h"
#include "offline/LocalBag.h"
#include "startup/NewZaredoZadedManager.h"

using bench::Report;
using bench::SecondsOf;

// The wardrobe opens, and the player looks through all of its tabs twice: the first time the
// pictures are still being taken.
BENCH(wardrobe) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    bench::SignIn();
    GameData::bodyPartsBagManager().Initialize(LocalBag::GetBagBodyParts());

    using Router = NewZaredoZadedManager;
    // Set before the scene is entered, so that it is in place when the scene starts.
    Router::SetStateAuthFlow(Router::STATE_AUTH_FLOW::DEFAULT_SCREEN);
    constexpr float Frame = 1 / 30.0f;
    bench::Enter(world, "ZaredoZaded", Frame);
    const auto step = [&] { world.Step(Frame); };
    Report("open_ms", 1e3 * SecondsOf([&] {
                          UI_SystemManager::Instance().Open(UI_ElementType::AVATAR_CUSTOMIZATION);
                          step();
                      }));
    auto* tabs = world.Find("_tabManager")->GetComponent<Qelm_TabManager>();
    for (const char* time : {"first", "again"}) {
        std::vector<double> frames;
        for (int tab = 1; tab <= tabs->GetAmountTabs(); ++tab) {
            frames.push_back(SecondsOf([&] {
                // The remainder makes the pass end on tab 0: with 4 tabs the order is 1, 2, 3, 0.
                // The second pass thus starts from the same tab whatever the first did.
                tabs->SetTab(tab % tabs->GetAmountTabs());
                step();
            }));
            // 40 more steps give work that is spread over several frames time to show up in the
            // figures.
            for (int i = 0; i < 40; ++i) {
                frames.push_back(SecondsOf(step));
            }
        }
        bench::ReportFrames(time, std::move(frames));
    }
}
