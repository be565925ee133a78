/*
 * Measures how long frames of the two outdoor areas take, and how much is drawn in them. Each area
 * gets its own world, holding the model, its panels and a camera. For each camera distance, 60
 * frames are drawn from the arrival point and then 200 along a straight walk, and each frame is
 * timed until the GPU is done.
 */
#include "bench/Bench.h"
#include "bench/Game.h"
#include "data/GameData.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Device.h"
#include "engine/render/Model.h"
#include "engine/render/SceneRenderer.h"
#include "engine/render/Stage.h"
#include "engine/scene/SceneFile.h"
#include "offline/tables/LocalCatalog.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

using bench::Report;
using engine::Vec3;

// The park and the forest, seen from where players arrive and during a walk, with the camera at its
// usual distance and at the largest.
BENCH(areas) {
    engine::Device device({.title = "bench", .window = false});
    for (const int type : {RoomInformation::Park, RoomInformation::Forest}) {
        engine::World world;
        GameData::roomDataCatalog().Initialize(LocalCatalog::GetCatalogRoomData());
        const RoomData& data = *GameData::roomDataCatalog().GetItem(type);
        const std::string key = "Outside_" + std::to_string(type);
        auto& area = world.System<engine::Assets>().Get<engine::Model>(key)->Instantiate(world);
        engine::Instantiate(world, "panels/outside/" + key + ".xml", &area);
        auto& camera = world.AddObject("camera").AddComponent<engine::Camera>();
        camera.fieldOfView = data.startZoom;
        camera.object().SetLocalEuler({30, -45, 0});
        bench::Picture picture(world);

        double stepping = 0;
        const auto frame = [&](const Vec3& place, float distance) {
            // The offset has a length of about 1 and matches the camera's angles: sin 30° is 0.5,
            // and cos 30° divided by √2 is 0.612. So the camera looks straight at the place, from
            // exactly the given distance.
            camera.object().SetPosition(place + Vec3(0.612f, 0.5f, -0.612f) * distance);
            return 1e3 * bench::SecondsOf([&] {
                       stepping += bench::SecondsOf([&] { world.Step(1 / 60.0f); });
                       picture.Draw();
                   });
        };
        const auto median = [](std::vector<double>& values) {
            // Only moves the middle value into position, which is cheaper than sorting but
            // reorders the caller's list. Of 60 values it takes index 30, the higher of the two
            // middle ones. The list must not be empty.
            std::ranges::nth_element(values, values.begin() + long(values.size() / 2));
            return values[values.size() / 2];
        };
        for (const float distance : {data.cameraSize, data.maxZoom}) {
            const std::string name = key + (distance == data.maxZoom ? "_far_" : "_");
            const Vec3 start = data.initialPositionOutside;
            std::vector<double> still, walking;
            for (int i = 0; i < 60; ++i)
                still.push_back(frame(start, distance));
            Report(name + "step_ms", 1e3 * std::exchange(stepping, 0) / 60);
            // Read before the walk, while the view is still the one from the arrival point.
            const auto& scene = world.System<engine::Stage>().renderer().statistics();
            Report(name + "triangles", double(scene.triangles));
            Report(name + "draw_calls", double(scene.drawCalls));
            Report(name + "still_ms", median(still));
            // Moves 0.1 along both axes per frame, 19.9 on each by the last one. This runs across
            // the line of sight, so new scenery keeps entering at the side.
            for (int i = 0; i < 200; ++i)
                walking.push_back(frame(start + Vec3(-0.1f, 0, -0.1f) * float(i), distance));
            Report(name + "walking_ms", median(walking));
            // The median has reordered the list, which doesn't matter for the maximum.
            Report(name + "worst_ms", *std::ranges::max_element(walking));
        }
    }
}
