#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "data/GameData.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneFile.h"
#include "offline/LocalMultiuser.h"
#include "offline/tables/LocalCatalog.h"
#include "protocol/connection/Login.h"

#include <GLES3/gl3.h>

#include <algorithm>

using bench::Report;
using bench::SecondsOf;
using engine::Touch;

static void Prepare() {
    Qelm_PersistentDataManager::OpenInMemory();
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    (void)GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects());
    (void)GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors());
    (void)GameData::textureCatalog().Initialize(LocalCatalog::GetCatalogTextures());
    (void)GameData::stickerCatalog().Initialize(LocalCatalog::GetCatalogStickers());
    for (SurfaceItem& surface : LocalCatalog::GetListSurfaceItems()) {
        (void)GameData::surfaceManager().Add(std::move(surface));
    }
    Qelm_Multiuser::Instance().Send(OutputLoginSmartfox());
}

// A drawn frame of the room, of the store that has been opened over it, and while the player flings
// through everything that it sells.
BENCH(store) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    Prepare();
    GameData::SetRoomInformation({.roomType = 0,
                                  .userId = GameData::userInformation().userId,
                                  .typeScene = TypeScene::PrivateRoom});
    world.SetSceneBuilder(engine::BuildSceneFromFile);
    world.LoadScene("RoomScene");
    engine::RenderTarget target(1280, 720);
    const auto frame = [&] {
        world.Step(1 / 30.0f);
        world.System<engine::Screen>().Draw(target);
        target.Resolve();
        glFinish();
    };
    const auto report = [](const char* name, std::vector<double> frames) {
        std::ranges::sort(frames);
        Report(std::string(name) + "_median_ms", 1e3 * frames[frames.size() / 2]);
        Report(std::string(name) + "_99_percent_ms", 1e3 * frames[frames.size() * 99 / 100]);
    };
    const auto rest = [&](const char* name) {
        std::vector<double> frames;
        for (int i = 0; i < 60; ++i) {
            frames.push_back(SecondsOf(frame));
        }
        report(name, frames);
    };
    for (int i = 0; i < 150; ++i) {
        world.System<engine::Assets>().Wait();
        world.Step(1 / 30.0f);
    }
    rest("room");
    Report("open_ms",
           1e3 * SecondsOf([&] { UI_SystemManager::Instance().Open(UI_ElementType::CATALOG); }));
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
            world.System<engine::Input>().FeedTouch(0, phase, {500, 100 + 50 * float(i)});
            frames.push_back(SecondsOf(frame));
        }
    }
    report("fling", frames);
}
