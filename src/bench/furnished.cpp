/*
 * Measures a big room with its own objects only, then filled up towards 150 and 1000 objects.
 * Furnish plans the furniture on a grid of its own and returns a list; the benchmark adds that
 * list to a real room with a fresh grid of the same size, steps the world until the loader reports
 * that all is loaded, and then times 100 frames. Each count gets a new world and reads the
 * catalogs again, so the rounds start alike.
 */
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
#include <iterator>
#include <vector>

using bench::Report;
using bench::SecondsOf;

// A new room's own objects and pieces from the store, `count` in all: one of each wherever it fits,
// first on the entrance's floor, then one more of each.
static std::vector<RoomObjectData> Furnish(const RoomData& room, std::size_t count) {
    std::vector<RoomObjectData> objects = room.objects;
    Matrix matrix(room.maxy, room.maxx, room.maxz);
    // The room's own objects take their tiles first, so that no new piece is put where one of them
    // stands.
    for (const RoomObjectData& object : objects) {
        matrix.SetTiles(object.position, object.flip, object.idInstance, object.GetCurrentTiles());
    }
    const int floor = room.initialPosition.gridz, cells = room.maxx * room.maxy;
    const auto put = [&](ObjectCatalogItem* row) {
        RoomObjectData object = RoomObjectData::OfNewObject(*row, row->materialInstance);
        // The list grows with each piece that is put, so no two pieces get the same number.
        object.idInstance = "piece" + std::to_string(objects.size());
        // Tries each cell of each floor once, beginning at `floor` and wrapping round. With maxy
        // 4, maxx 3, maxz 2 and floor 1, place 13 gives 13 % 4 = 1, 13 % 12 / 4 = 0 and (1 + 1) %
        // 2 = 0.
        for (int place = 0; place < cells * room.maxz; ++place) {
            object.position = {place % room.maxy, place % cells / room.maxy,
                               (floor + place / cells) % room.maxz};
            // SetTiles both tests the place and takes it, so a piece that passes is already
            // entered in the grid.
            if (!matrix.SetTiles(object.position, object.flip, object.idInstance, row->tiles()))
                continue;
            objects.push_back(object);
            return true;
        }
        return false;
    };
    std::vector<ObjectCatalogItem*> fitting;
    std::ranges::copy_if(GameData::objectCatalog().rows(), std::back_inserter(fitting),
                         [](const ObjectCatalogItem* row) {
                             return row->isRemovable && row->activeInCatalog &&
                                    !row->IsWallObject();
                         });
    while (objects.size() < count && !fitting.empty()) {
        // One round puts one piece of each row and drops the rows that found no place; the grid
        // only gets fuller, so they wouldn't fit later either. Once `count` is reached, the left
        // side is false and the remaining rows are passed over without being put. Each round adds
        // a piece or drops a row, so the loop ends.
        std::erase_if(fitting,
                      [&](ObjectCatalogItem* row) { return objects.size() < count && !put(row); });
    }
    return objects;
}

BENCH(furnished) {
    engine::Device device({.title = "bench", .window = false});
    for (const std::size_t count : {0, 150, 1000}) {
        engine::World world;
        bench::ReadCatalogs();
        const RoomData& data = *GameData::roomDataCatalog().GetItem(RoomInformation::NewBigRoom);
        const auto objects = Furnish(data, count);

        auto& camera = world.AddObject("camera").AddComponent<engine::Camera>();
        camera.fieldOfView = data.startZoom;
        camera.object().SetPosition(data.cameraPosition +
                                    engine::Vec3(0.612f, 0.5f, -0.612f) * data.maxZoom);
        camera.object().SetLocalEuler({30, -45, 0});
        bench::Picture picture(world);
        const engine::Vec3 place = camera.object().position();
        float aside = 0.02f;
        const auto draw = [&] {
            aside = -aside; // what doesn't move isn't drawn again
            // Always counted from the starting place, so the camera swings by 0.02 to either side
            // and never drifts away.
            camera.object().SetPosition(place + engine::Vec3(aside, 0, 0));
            world.Step(1 / 60.0f);
            picture.Draw();
        };
        // The first drawing of this world happens here, outside both measurements.
        draw();

        Matrix matrix(data.maxy, data.maxx, data.maxz);
        ObjectsRoomManager room(world.AddObject("objects"), matrix, true, {});
        bool isComplete = false;
        int frames = 0;
        const double loading = SecondsOf([&] {
            for (const RoomObjectData& object : objects) {
                // Furnish found a place for each piece on an equal grid, so a refusal means that
                // the two disagree, and the figures would be for another room.
                if (!room.AddObject(object)) std::abort();
            }
            Qelm_Loader::Instance().OnAllItemsLoaded +=
                {&world.AddObject("ears"), [&] { isComplete = true; }};
            // Loading may need several steps, as a step can ask for further assets. `frames`
            // counts them.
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
        // Named after the real number of objects, which is above a count of 0 if the room has its
        // own, and below the count if the room is full.
        const std::string name = "with_" + std::to_string(objects.size()) + "_objects_";
        const auto& scene = world.System<engine::Stage>().renderer().statistics();
        Report(name + "loading_ms", loading * 1e3);
        Report(name + "loading_frames", frames);
        Report(name + "frame_ms", each[50] * 1e3);
        Report(name + "draw_calls", double(scene.drawCalls));
        Report(name + "triangles", double(scene.triangles));
        // The table is cleared through a static function and doesn't belong to the world, so it
        // wouldn't go away with it before the next round.
        MaterialsManager::ClearMaterialsTable();
    }
}
