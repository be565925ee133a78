#pragma once

#include "data/Record.h"
#include "data/rooms/ObjectLook.h"
#include "data/rooms/Tile.h"

#include <cstdint>

class ObjectCatalogItem;

// An object that stands in a room.
struct RoomObjectData {
    ObjectCatalogItem* objCat = nullptr; // never null in a record that was read
    std::string userId;                  // its owner
    std::string idInstance;
    std::int64_t timeStamp = 0; // when it was placed, by the server's clock
    Tile position;
    FlipTypes flip = FlipTypes::G0;
    std::vector<MaterialStructInstance> materialInstance; // one for each part in the row
    std::vector<ObjectExtraPropsInstance> extraProps;
    bool addExperience = false; // placing it earns experience

    // An object of the signed-in player that stands nowhere yet.
    static RoomObjectData OfNewObject(ObjectCatalogItem& row,
                                      std::vector<MaterialStructInstance> look);

    // A copy to drag around; the type of its cell is EMPTY.
    RoomObjectData Duplicate() const;

    // The footprint as it is now: an open door may take other cells than a closed one.
    std::vector<Tile> GetCurrentTiles() const;
};
RECORD(RoomObjectData);
