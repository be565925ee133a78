#pragma once

#include "data/rooms/RoomObjectData.h"
#include "protocol/Message.h"

#include <optional>
#include <string>
#include <vector>

// Changes that players make to the objects of a room. Nothing changes before the server's echo,
// which everyone in the room hears. An echo with a state other than 0 names the object whose change
// has failed.

struct ObjectToAdd {
    RoomObjectData roomObjectData;
};
struct AddedObject {
    std::string idInstance;
    std::optional<RoomObjectData> roomObjectData; // unset if the request failed
};
using OutputAddObject = Request<"AddObject", ObjectToAdd>;
using IncomingAddObject = Reply<"AddObject", AddedObject>;

struct ObjectPlace {
    std::string idInstance;
    Tile position;
    FlipTypes flip = FlipTypes::G0;
};
using OutputMoveObject = Request<"MoveObject", ObjectPlace>;
using IncomingMoveObject = Reply<"MoveObject", ObjectPlace>;
using OutputRotateObject = Request<"RotateObject", ObjectPlace>;
using IncomingRotateObject = Reply<"RotateObject", ObjectPlace>;

struct RemovedObject {
    std::string idInstance;
    int idItem = 0;
};
using OutputRemoveObject = Request<"RemoveObject", RemovedObject>;
using IncomingRemoveObject = Reply<"RemoveObject", RemovedObject>;

// One part of an object is painted: `layerId` is its index in the catalog row.
struct PartColor {
    std::string idInstance;
    int layerId = 0;
    int colorId = 0;
};
using OutputChangeColorObject = Request<"ChangeColorObject", PartColor>;
using IncomingChangeColorObject = Reply<"ChangeColorObject", PartColor>;

struct PartTexture {
    std::string idInstance;
    int layerId = 0;
    int textureId = 0;
};
using OutputChangeTextureObject = Request<"ChangeTextureObject", PartTexture>;
using IncomingChangeTextureObject = Reply<"ChangeTextureObject", PartTexture>;

struct PartSticker {
    std::string idInstance;
    int layerId = 0;
    int stickerId = 0;
};
using OutputChangeStickerObject = Request<"ChangeStickerObject", PartSticker>;
using IncomingChangeStickerObject = Reply<"ChangeStickerObject", PartSticker>;

// The whole look at once, as undoing needs it.
struct ObjectMaterial {
    std::string idInstance;
    std::vector<MaterialStructInstance> materialInstance;
};
using OutputChangeMaterialObject = Request<"ChangeMaterialObject", ObjectMaterial>;
using IncomingChangeMaterialObject = Reply<"ChangeMaterialObject", ObjectMaterial>;

// An interactive property has been switched.
struct ObjectState {
    std::string idInstance;
    std::string typeExtraProp;
    int newState = 0;
};
using OutputChangeExtraPropObject = Request<"ChangeExtraPropObject", ObjectState>;
using IncomingChangeExtraPropObject = Reply<"ChangeExtraPropObject", ObjectState>;
