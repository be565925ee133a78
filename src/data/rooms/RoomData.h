#pragma once

#include "data/Record.h"
#include "data/rooms/RoomObjectData.h"
#include "engine/core/Math.h"

#include <vector>

// The grid and the camera of a type of room.
struct RoomData {
    int idRoom = 0; // the room type
    int maxUsers = 0;
    int maxx = 0, maxy = 0, maxz = 0; // cells
    float unitMatrixz = 0;            // height of a layer
    Tile initialPosition;             // where avatars arrive indoors
    int initialOrientation = 0;
    engine::Vec3 initialPositionOutside{0};
    engine::Vec3 cameraPosition{0};
    float cameraSize = 0;
    float startZoom = 0, minZoom = 0, maxZoom = 0;
    engine::Vec3 limitDragPositionMin{0};
    engine::Vec3 limitDragPositionMax{0};
    std::vector<RoomObjectData> objects; // only in built-in rows
};

// Reads a room from the join reply. If the server leaves the geometry to the client, this gives the
// built-in row of that type.
RECORD(RoomData);

class RoomDataCatalog {
public:
    bool ready = false;

    void Initialize(std::vector<RoomData> rooms);
    const RoomData* GetItem(int idRoom) const;

private:
    std::vector<RoomData> _elements;
};
