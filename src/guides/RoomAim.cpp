/*
 * Finds places for the hand by trial. For an object or a station, sample points of its bounds are
 * projected onto the screen, and a ray through each pixel shows whether a tap there would meet it.
 * For an object that is yet to be placed, it goes the other way: sample pixels are tried until the
 * tiles under one have room. Either way the result is an object with an offset from its position,
 * found for the camera view at the time of the call.
 */
#include "guides/RoomAim.h"

#include "avatars/AbstractStationController.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/ui/Interface.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/walk/AbstractWalkManager.h"

#include <algorithm>

using engine::Vec2;
using engine::Vec3;

static std::vector<ObjectRoomController*> ObjectsUnder(Vec2 pixel) {
    return AbstractWalkManager::GetObjectRoomControllerListUnderRay(
        CameraSystem::GetRaycastHit(pixel));
}

// A visible point of the object: one for which `isMetAt` is true.
static std::optional<RoomAim::Place> FindPoint(engine::SceneObject& object, const auto& isMetAt) {
    // Needs a current room with an active camera; neither is checked.
    const engine::Camera& camera = *CurrentRoom::Instance()->GetActiveCamera();
    const engine::Bounds bounds = engine::BoundsBelow(object);
    // Tries up to 36 points, beginning at the centre of the bounds: nine x/z pairs at height 0.5,
    // then at 0.8, 0.2 and 0.95.
    for (const float y : {0.5f, 0.8f, 0.2f, 0.95f}) {
        for (const float x : {0.5f, 0.2f, 0.8f}) {
            for (const float z : {0.5f, 0.2f, 0.8f}) {
                // Each axis is mixed by itself: between 2 and 4, the fraction 0.2 gives 2.4.
                const Vec3 point = glm::mix(bounds.min, bounds.max, Vec3(x, y, z));
                if (isMetAt(Vec2(camera.WorldToScreen(point))))
                    return RoomAim::Place{&object, point - object.position()};
            }
        }
    }
    return std::nullopt;
}

static bool IsMetAt(const ObjectRoomController& object, Vec2 pixel) {
    const auto under = ObjectsUnder(pixel);
    // Just the first object under the ray counts; one further down the list is taken as hidden.
    return !under.empty() && under.front() == &object;
}

static std::optional<RoomAim::Place> FindPoint(ObjectRoomController& object) {
    return FindPoint(object.object(), [&](Vec2 pixel) { return IsMetAt(object, pixel); });
}

static RoomAim::Place AboveFoot(engine::SceneObject& object) {
    return {&object, Vec3(0, Matrix::UNIT_MATRIX_Z, 0)};
}

// The interface isn't considered here: an object behind a panel still counts as reachable.
bool RoomAim::CanReach(ObjectRoomController& object) {
    return FindPoint(object).has_value();
}

RoomAim::Place RoomAim::At(ObjectRoomController& object) {
    auto& interface = object.world().System<engine::Interface>();
    // Prefers a point that no interface element covers. Failing that, a point under the interface
    // will do, and last the place above the foot.
    const auto free = FindPoint(object.object(), [&](Vec2 pixel) {
        return IsMetAt(object, pixel) && !interface.IsOver(pixel);
    });
    return free ? *free : FindPoint(object).value_or(AboveFoot(object.object()));
}

RoomAim::Place RoomAim::At(AbstractStationController& station) {
    const auto isMetAt = [&](Vec2 pixel) {
        const auto hits = CameraSystem::GetRaycastHit(pixel);
        return std::ranges::any_of(hits, [&](const engine::RayHit& hit) {
            // A hit on a direct child counts too, but not one on a deeper descendant. Unlike for
            // room objects, any hit along the ray will do, not just the first.
            return hit.object &&
                   (hit.object == &station.object() || hit.object->parent() == &station.object());
        });
    };
    return FindPoint(station.object(), isMetAt).value_or(AboveFoot(station.object()));
}

// Whether the object fits on `under`: the same test as when a finger drags it there.
static bool HasRoom(const RoomObjectData& object, const ObjectRoomController& under) {
    const Matrix& matrix = *CurrentRoom::Instance()->matrix();
    const Vec3 hit = under.rayCastHit.point;
    const auto footprint = object.GetCurrentTiles();
    // On a wall either of the two flips will do, whatever the object's present one is.
    if (object.objCat->IsWallObject()) {
        return std::ranges::any_of(std::array{FlipTypes::G0, FlipTypes::G90}, [&](FlipTypes flip) {
            return matrix.CanPutObjectInMatrix(Matrix::GetTileFromVector3(hit), flip, footprint);
        });
    }
    // Anything else keeps its flip and goes one level above the cell found: from gridz 2 it is
    // tested at 3.
    Tile cell = Matrix::GetTileFromVector3(hit - Matrix::VECTOR_ADJUST_Z);
    ++cell.gridz;
    return matrix.CheckValidPosition(cell) &&
           matrix.CanPutObjectInMatrix(cell, object.flip, footprint);
}

RoomAim::Place RoomAim::RoomFor(const RoomObjectData& object, std::optional<Vec2> from) {
    constexpr float Steepness = 0.5f;
    const Vec2 screen = engine::World::Current().System<engine::Screen>().size();
    const Vec2 middle(0.5f, 0.6f);
    std::vector<Vec2> places;
    // Places are fractions of the screen, in steps of 0.05; the outer tenth at the sides and the
    // lowest third are left out.
    for (float x = 0.1f; x < 0.9f; x += 0.05f) {
        for (float y = 0.36f; y < 0.9f; y += 0.05f) {
            places.emplace_back(x, y);
        }
    }
    // Nearest to the middle first, so the search can stop at the first place that passes.
    std::ranges::sort(places, {}, [&](Vec2 place) { return glm::distance(place, middle); });
    for (const Vec2 place : places) {
        const Vec2 way = place * screen - from.value_or(Vec2(0));
        // The way up must be at least half the way sideways: 200 pixels to the side need 100 or
        // more upwards. A place below `from` has a negative y and is skipped as well.
        if (from && way.y < std::abs(way.x) * Steepness) continue;
        const auto under = ObjectsUnder(place * screen);
        // Compared by address: an object that is already in the room can't be placed on itself.
        const bool isElsewhere = !under.empty() && &under.front()->roomObjectData() != &object;
        if (isElsewhere && HasRoom(object, *under.front()))
            return {&under.front()->object(),
                    under.front()->rayCastHit.point - under.front()->object().position()};
    }
    return {};
}
