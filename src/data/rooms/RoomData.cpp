/*
 * Reads a room's grid, arrival positions and camera from a record, and holds the catalog of
 * built-in rows. Once the keys are read, Finish checks the size and, if the geometry was left out,
 * takes the whole row from the catalog. So the catalog must hold that room type before such a
 * record is read, or the read throws.
 */
#include "data/rooms/RoomData.h"

#include "data/GameData.h"
#include "data/RecordKeys.h"

#include <algorithm>
#include <stdexcept>

template<>
struct Describe<RoomData> {
    static constexpr RecordInfo Info{.name = "RoomData", .idKey = "roomId"};
    static void Keys(auto& key, auto& r) {
        key("roomId", r.idRoom);
        key("roomMaxUsers", r.maxUsers);
        key("roomMaxx", r.maxx);
        key("roomMaxy", r.maxy);
        key("roomMaxz", r.maxz);
        key("initGridx", r.initialPosition.gridx);
        key("initGridy", r.initialPosition.gridy);
        key("initGridz", r.initialPosition.gridz);
        key("unityMatrixz", r.unitMatrixz);
        key("orientation", r.initialOrientation);
        key("camerax", r.cameraPosition.x);
        key("cameray", r.cameraPosition.y);
        key("cameraz", r.cameraPosition.z);
        key("cameraSize", r.cameraSize);
        key("positionx", r.initialPositionOutside.x);
        key("positiony", r.initialPositionOutside.y);
        key("positionz", r.initialPositionOutside.z);
        key("startZoom", r.startZoom);
        key("minZoom", r.minZoom);
        key("maxZoom", r.maxZoom);
        key("limitDragPositionMinX", r.limitDragPositionMin.x);
        key("limitDragPositionMinY", r.limitDragPositionMin.y);
        key("limitDragPositionMinZ", r.limitDragPositionMin.z);
        key("limitDragPositionMaxX", r.limitDragPositionMax.x);
        key("limitDragPositionMaxY", r.limitDragPositionMax.y);
        key("limitDragPositionMaxZ", r.limitDragPositionMax.z);
    }
    static void Finish(RoomData& r) {
        constexpr int Longest = 100; // cells: twice as many as any room has
        // The largest count decides: 100 cells in a direction still pass, 101 throw, however small
        // the other two are.
        if (std::max({r.maxx, r.maxy, r.maxz}) > Longest) {
            throw std::invalid_argument("a room larger than any");
        }
        // A start zoom of 0 marks a record without geometry. With another value, the fields stay
        // as they were read.
        if (r.startZoom != 0) return;
        const RoomData* builtIn = GameData::roomDataCatalog().GetItem(r.idRoom);
        if (!builtIn) throw std::invalid_argument("unknown room type");
        // This overwrites what was read from the other keys too, such as maxUsers, and brings the
        // row's objects, which have no key.
        r = *builtIn;
    }
};
DEFINE_RECORD(RoomData);

// Replaces the earlier rows, so pointers that GetItem gave out before are no longer valid.
void RoomDataCatalog::Initialize(std::vector<RoomData> rooms) {
    _elements = std::move(rooms);
    ready = true;
}

const RoomData* RoomDataCatalog::GetItem(int idRoom) const {
    // If two rows have the same id, the first one wins.
    const auto found = std::ranges::find(_elements, idRoom, &RoomData::idRoom);
    return found == _elements.end() ? nullptr : &*found;
}
