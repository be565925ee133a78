/*
 * Moves a room's objects between their stored form, a list of records, and a RoomLayout. `Of`
 * builds the layout when it is first needed, and Close turns it back into the list. At any time
 * one of the two is the truth, and ToFile picks the right one. Records that can't be read are
 * carried along beside the layout, so saving doesn't lose them.
 */
#include "server/rooms/RoomContents.h"

#include "data/RecordKeys.h"
#include "engine/core/Log.h"
#include "server/WorldServer.h"
#include "services/gameserver/DataValue.h"

using services::DataArray;
using services::DataObject;

DataObject RoomContents::Tell(const RoomObjectData& object) {
    DataObject out = ToTrama(object);
    out.PutText("userId", object.userId);
    return out.PutArray("extraProps", ListToTrama(object.extraProps));
}

// The order matters: `Of` restores objects in the order of the list, so lower ones come back
// before those on top.
DataArray RoomContents::Tell(const RoomLayout& layout) {
    DataArray objects;
    for (const RoomObjectData* object : layout.FromTheFloorUp()) {
        objects.AddObject(Tell(*object));
    }
    return objects;
}

// Without a layout the list is already complete, unreadable records included.
DataArray RoomContents::ToFile() const {
    if (!layout) return objects;
    DataArray all = Tell(*layout);
    for (const services::DataValue& object : unreadable.values()) {
        all.Add(object);
    }
    return all;
}

// Throws when the object can't be read.
static RoomObjectData Read(const DataObject& in, const WorldCatalogs& catalogs) {
    RoomObjectData object{
        .objCat = catalogs.objects.GetItem(in.GetInt("idItem")),
        .userId = in.GetText("userId"),
        .idInstance = in.GetText("idInstance"),
        .timeStamp = in.GetLong("timeStamp"),
        .flip = FlipUtils::FromInt(in.GetInt("flip")),
        .materialInstance =
            ReadInnerRecords<MaterialStructInstance>(in.GetArray("materialInstance")),
        .extraProps = ReadInnerRecords<ObjectExtraPropsInstance>(in.GetArray("extraProps")),
        .addExperience = in.GetBool("addExperience")};
    // Must come before Complete, which is handed the dereferenced row.
    if (!object.objCat) throw std::invalid_argument("unknown object");
    WorldCatalogs::Complete(*object.objCat, object.materialInstance, object.extraProps);
    ReadValue(in, "position", object.position);
    return object;
}

// The reference holds until the layout is reset, as Close does.
RoomLayout& RoomContents::Of(const WorldServer& world, WorldRoom& room) {
    auto& contents = room.Of<RoomContents>();
    if (contents.layout) return *contents.layout;
    RoomLayout& layout = contents.layout.emplace(world.catalogs.Room(room.roomType));
    for (std::size_t i = 0; i < contents.objects.size(); ++i) {
        // Caught for each object, so one bad record doesn't cost the room its others.
        try {
            layout.Restore(Read(contents.objects.GetObject(i), world.catalogs));
        } catch (const std::exception& error) {
            engine::LogError("room " + room.roomIdInstance + ": " + error.what());
            // Keeps the record as it was stored, not the half-read object.
            contents.unreadable.Add(contents.objects.values()[i]);
        }
    }
    contents.objects = {};
    return layout;
}

void RoomContents::Close(WorldRoom& room) {
    auto& contents = room.Of<RoomContents>();
    if (!contents.layout) return;
    // ToFile needs the layout, so it runs before the reset. Its result already includes the
    // unreadable records; if they weren't cleared next, they would be there twice after the room
    // is opened and saved again.
    contents.objects = contents.ToFile();
    contents.unreadable = {};
    contents.layout.reset();
}

// Takes only the list: `Of` reads the objects, since that needs the catalogs.
template<>
std::optional<RoomContents> FromTrama(const DataObject* object) {
    return RoomContents{.objects = object->GetArray("objects"), .layout = {}, .unreadable = {}};
}

template<>
DataObject ToTrama(const RoomContents& contents) {
    // Works for open and closed rooms alike, and an open one keeps its layout.
    return DataObject{}.PutArray("objects", contents.ToFile());
}
