#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "bench/Bench.h"
#include "data/GameData.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Device.h"
#include "engine/scene/SceneFile.h"
#include "offline/LocalMultiuser.h"
#include "offline/tables/LocalCatalog.h"
#include "protocol/connection/Login.h"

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
    BagItems items;
    for (auto* row : GameData::objectCatalog().rows()) {
        if (!row->activeInCatalog) continue;
        items.push_back(std::make_shared<ObjectBagItem>(
            *row, std::to_string(row->idItem), row->materialInstance, row->extraPropsDefault));
    }
    GameData::objectBag().Initialize(items);
}

// Everything that the store sells is pulled past the player, twice: the first time its pictures are
// taken on the way.
BENCH(bag) {
    engine::Device device({.title = "bench", .window = false});
    engine::World world;
    Prepare();
    GameData::SetRoomInformation({.roomType = 0,
                                  .userId = GameData::userInformation().userId,
                                  .typeScene = TypeScene::PrivateRoom});
    world.SetSceneBuilder(engine::BuildSceneFromFile);
    world.LoadScene("RoomScene");
    const auto step = [&] { world.Step(1 / 60.0f); };
    for (int frame = 0; frame < 300; ++frame) {
        world.System<engine::Assets>().Wait();
        step();
    }
    Report("open_ms", 1e3 * SecondsOf([&] {
                          UI_SystemManager::Instance().Open(UI_ElementType::BAG);
                          step();
                      }));
    for (const char* time : {"first", "again"}) {
        std::vector<double> frames;
        for (int pull = 0; pull < 80; ++pull) {
            auto& input = world.System<engine::Input>();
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
        std::ranges::sort(frames);
        Report(std::string(time) + "_median_ms", 1e3 * frames[frames.size() / 2]);
        Report(std::string(time) + "_99_percent_ms", 1e3 * frames[frames.size() * 99 / 100]);
    }
}
