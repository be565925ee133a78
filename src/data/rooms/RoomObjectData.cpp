/*
 * Turns the objects in a room into records and back, makes new ones, and tells which cells an
 * object fills. In memory an object points to its catalog row, but a record has only the row's id,
 * so the object catalog must be filled before objects are read.
 */
#include "data/rooms/RoomObjectData.h"

#include "data/GameData.h"
#include "data/RecordKeys.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/rooms/CompleteFrom.h"

#include <stdexcept>

// The catalog row is sent as its id.
static void ReadValue(const services::DataObject& in, std::string_view key,
                      ObjectCatalogItem*& row) {
    // An unknown id ends the read, so the code that follows objCat later needn't check it for an
    // object that was read.
    row = GameData::objectCatalog().GetItem(in.GetInt(key));
    if (!row) throw std::invalid_argument("unknown object");
}

static void WriteValue(services::DataObject& out, std::string_view key,
                       ObjectCatalogItem* const& row) {
    // An object without a row is written with id 0.
    out.PutInt(key, row ? row->idItem : 0);
}

template<>
struct Describe<RoomObjectData> {
    static constexpr RecordInfo Info{"RoomObjectData"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("idItem", r.objCat);
        key("position", r.position);
        key("flip", r.flip);
        key("timeStamp", r.timeStamp);
        key("addExperience", r.addExperience);
        key("materialInstance", r.materialInstance);
        // Read but not written: the server adds these two itself.
        key.ReadOnly("userId", r.userId);
        key.ReadOnly("extraProps", r.extraProps);
    }
    static void Finish(RoomObjectData& r) {
        // This has to wait until the keys are read, since "idItem" sets objCat.
        CompleteFrom(r.objCat->materialInstance, r.materialInstance);
    }
};
DEFINE_RECORD(RoomObjectData);

// The object keeps a pointer to the row, so the row must outlive it. The instance id and the
// position are not set here.
RoomObjectData RoomObjectData::OfNewObject(ObjectCatalogItem& row,
                                           std::vector<MaterialStructInstance> look) {
    RoomObjectData object;
    object.objCat = &row;
    object.userId = GameData::userInformation().userId;
    object.materialInstance = std::move(look);
    object.extraProps = row.extraPropsDefault;
    return object;
}

RoomObjectData RoomObjectData::Duplicate() const {
    // The copy keeps the instance id and points to the same catalog row.
    RoomObjectData copy = *this;
    copy.position.type = TileTypes::EMPTY;
    return copy;
}

// The first property whose current state has tiles of its own decides. If there is none, the row's
// tiles apply.
std::vector<Tile> RoomObjectData::GetCurrentTiles() const {
    for (const ObjectExtraPropsInstance& property : extraProps) {
        const auto* description = objCat->GetExtraPropObjCatByType(property.type);
        // The cast makes a negative state a huge number, so one comparison refuses both ends: with
        // 3 states, -1 and 3 are both skipped.
        const auto state = static_cast<std::size_t>(property.currentState);
        if (!description || state >= description->states.size()) continue;
        const std::string& tiles = description->states[state].tilesString;
        if (!tiles.empty()) return Tile::GetTilesFromObjCatString(tiles);
    }
    return objCat->tiles();
}
