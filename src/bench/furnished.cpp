#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "bench/Bench.h"
#include "bench/Game.h"
#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/SceneRenderer.h"
#include "engine/render/Stage.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectsRoomManager.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

using bench::Report;
using bench::SecondsOf;

// A new room's own objects, and up to `pieces` different ones from the store that fit on its floor.
static std::vector<RoomObjectData> Furnish(const RoomData& room, int pieces) {
    std::vector<RoomObjectData> objects = room.objects;
    Matrix matrix(room.maxy, room.maxx, room.maxz);
    for (const RoomObjectData& object : objects) {
        matrix.SetTiles(object.position, object.flip, object.idInstance, object.GetCurrentTiles());
    }
    const int floor = room.initialPosition.gridz;
    for (ObjectCatalogItem* row : GameData::objectCatalog().rows()) {
        if (!row->isRemovable || row->IsWallObject() || pieces == 0) continue;
        RoomObjectData object = RoomObjectData::OfNewObject(*row, row->materialInstance);
        object.idInstance = "piece" + std::to_string(pieces);
        for (int cell = 0; cell < room.maxx * room.maxy; ++cell) {
            object.position = {cell % room.maxy, cell / room.maxy, floor};
            if (!matrix.SetTiles(object.position, object.flip, object.idInstance, row->tiles()))
                continue;
            objects.push_back(object);
            --pieces;
            break;
        }
    }
    return objects;
}

BENCH(furnished) {
    engine::Device device({.title = "bench", .window = false});
    for (const int pieces : {0, 150}) {
        engine::World world;
        bench::ReadCatalogs();
        const RoomData& data = *GameData::roomDataCatalog().GetItem(RoomInformation::NewBigRoom);
        const auto objects = Furnish(data, pieces);

        auto& camera = world.AddObject("camera").AddComponent<engine::Camera>();
        camera.fieldOfView = data.startZoom;
        camera.object().SetPosition(data.cameraPosition +
                                    engine::Vec3(0.612f, 0.5f, -0.612f) * data.maxZoom);
        camera.object().SetLocalEuler({30, -45, 0});
        bench::Picture picture(world);
        const auto draw = [&] {
            world.Step(1 / 60.0f);
            picture.Draw();
        };
        draw();

        Matrix matrix(data.maxy, data.maxx, data.maxz);
        ObjectsRoomManager room(world.AddObject("objects"), matrix, true, {});
        bool isComplete = false;
        int frames = 0;
        const double loading = SecondsOf([&] {
            for (const RoomObjectData& object : objects) {
                if (!room.AddObject(object)) std::abort();
            }
            Qelm_Loader::Instance().OnAllItemsLoaded +=
                {&world.AddObject("ears"), [&] { isComplete = true; }};
            for (; !isComplete; ++frames) {
                world.System<engine::Assets>().Wait();
                world.Step(1 / 60.0f);
            }
        });
        std::vector<double> each;
        for (int i = 0; i < 100; ++i) {
            each.push_back(SecondsOf(draw));
        }
        std::ranges::nth_element(each, each.begin() + 50);
        const std::string name = "with_" + std::to_string(objects.size()) + "_objects_";
        const auto& scene = world.System<engine::Stage>().renderer().statistics();
        Report(name + "loading_ms", loading * 1e3);
        Report(name + "loading_frames", frames);
        Report(name + "frame_ms", each[50] * 1e3);
        Report(name + "draw_calls", double(scene.drawCalls));
        Report(name + "triangles", double(scene.triangles));
        MaterialsManager::ClearMaterialsTable();
    }
}
