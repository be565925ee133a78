#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "data/GameData.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Device.h"
#include "engine/scene/SceneFile.h"
#include "offline/LocalBag.h"
#include "offline/LocalMultiuser.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "protocol/connection/Login.h"
#include "startup/NewZaredoZadedManager.h"

#include <algorithm>

using bench::Report;
using bench::SecondsOf;

// The wardrobe opens, and the player looks through all of its tabs, twice: the first time the
// pictures are taken on the way.
BENCH(wardrobe) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    Qelm_PersistentDataManager::OpenInMemory();
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    (void)GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors());
    (void)GameData::stickerCatalog().Initialize(LocalCatalog::GetCatalogStickers());
    (void)GameData::bodyPartsCatalogManager().Initialize(
        LocalCatalogBodyParts::GetCatalogBodyParts());
    GameData::bodyPartsBagManager().Initialize(LocalBag::GetBagBodyParts());
    Qelm_Multiuser::Instance().Send(OutputLoginSmartfox());

    using Router = NewZaredoZadedManager;
    Router::SetStateAuthFlow(Router::STATE_AUTH_FLOW::DEFAULT_SCREEN);
    world.SetSceneBuilder(engine::BuildSceneFromFile);
    world.LoadScene("ZaredoZaded");
    const auto step = [&] { world.Step(1 / 30.0f); };
    for (int frame = 0; frame < 100; ++frame) {
        world.System<engine::Assets>().Wait();
        step();
    }
    Report("open_ms", 1e3 * SecondsOf([&] {
                          UI_SystemManager::Instance().Open(UI_ElementType::AVATAR_CUSTOMIZATION);
                          step();
                      }));
    auto* tabs = world.Find("_tabManager")->GetComponent<Qelm_TabManager>();
    for (const char* time : {"first", "again"}) {
        std::vector<double> frames;
        for (int tab = 1; tab <= tabs->GetAmountTabs(); ++tab) {
            frames.push_back(SecondsOf([&] {
                tabs->SetTab(tab % tabs->GetAmountTabs());
                step();
            }));
            for (int i = 0; i < 40; ++i) {
                frames.push_back(SecondsOf(step));
            }
        }
        std::ranges::sort(frames);
        Report(std::string(time) + "_median_ms", 1e3 * frames[frames.size() / 2]);
        Report(std::string(time) + "_longest_ms", 1e3 * frames.back());
    }
}
