/*
 * Holds the objects of a room and carries out what the server reports about them. ReceiveTrama
 * sorts the messages; the methods behind it find the object by its instance id and bring the
 * record, the cells in the matrix and the scene object into line. Most changes end with
 * OnObjectHasChanged, raised when the new state is in place. The order around the matrix matters:
 * cells are freed with the old position and flip, before the record gets new ones. Questions about
 * the objects go through Where, which filters the list by catalog row.
 */
#include "rooms/objects/ObjectsRoomManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/objects/ApplyTransforms.h"
#include "rooms/objects/ObjectRoomLoader.h"

#include <algorithm>

static void LogManagerError(std::string_view method, const std::string& message,
                            std::string_view error) {
    Qelm_DebugConsole::ErrorLog("ObjectsRoomManager:" + std::string(method), message, error);
}

ObjectsRoomManager::ObjectsRoomManager(engine::SceneObject& objectsContainer, Matrix& matrix,
                                       bool isMyRoom, Select select)
    : _objectsContainer(&objectsContainer), _matrix(matrix), _isMyRoom(isMyRoom),
      _select(std::move(select)) {
    // Each id here has its branch in ReceiveTrama; a new kind of message needs both.
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingMoveObject::Id, IncomingRotateObject::Id, IncomingAddObject::Id,
               IncomingChangeColorObject::Id, IncomingChangeStickerObject::Id,
               IncomingChangeTextureObject::Id, IncomingChangeMaterialObject::Id,
               IncomingRemoveObject::Id});
}

// --- Echoes ---

void ObjectsRoomManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    using enum TYPE_OBJECT_OPERATIONS;
    // A refused operation changes nothing, as the room is altered on the server's word and not
    // when the request is sent.
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    if (const auto* added = trama.As<IncomingAddObject>()) {
        if (!added->roomObjectData) return;
        ObjectRoomController* object = AddObject(*added->roomObjectData);
        PlaySoundInMyRoom(AUDIO_CLIPS::OBJECT_PLACE);
        // The object is null if the matrix had no place for it. In other people's rooms nothing is
        // selected, so a visitor's view isn't disturbed.
        if (object && _isMyRoom) _select(*object);
    } else if (const auto* moved = trama.As<IncomingMoveObject>()) {
        PlaySoundInMyRoom(AUDIO_CLIPS::OBJECT_PLACE);
        MoveRotateObject(moved->idInstance, moved->position, moved->flip, MOVE);
    } else if (const auto* turned = trama.As<IncomingRotateObject>()) {
        PlaySoundInMyRoom(AUDIO_CLIPS::OBJECT_PLACE);
        MoveRotateObject(turned->idInstance, turned->position, turned->flip, ROTATE);
    } else if (const auto* removed = trama.As<IncomingRemoveObject>()) {
        PlaySoundInMyRoom(AUDIO_CLIPS::OBJECT_REMOVE);
        RemoveObject(removed->idInstance);
    } else if (const auto* color = trama.As<IncomingChangeColorObject>()) {
        ChangeColorToObjectPart(color->idInstance, color->layerId, color->colorId);
    } else if (const auto* sticker = trama.As<IncomingChangeStickerObject>()) {
        ChangeStickerToObjectPart(sticker->idInstance, sticker->layerId, sticker->stickerId);
    } else if (const auto* texture = trama.As<IncomingChangeTextureObject>()) {
        ChangeTextureToObjectPart(texture->idInstance, texture->layerId, texture->textureId);
    } else if (const auto* material = trama.As<IncomingChangeMaterialObject>()) {
        ChangeMaterialObject(material->idInstance, material->materialInstance);
    }
}

void ObjectsRoomManager::PlaySoundInMyRoom(AUDIO_CLIPS sound) const {
    if (_isMyRoom) AudioManager::Instance().Play(sound);
}

// --- Coming, moving, going ---

ObjectRoomController* ObjectsRoomManager::AddObject(RoomObjectData data) {
    // Copied because data is moved into the controller below, while the id is still needed for the
    // event.
    const std::string idInstance = data.idInstance;
    const auto footprint = data.GetCurrentTiles();
    // The cells are claimed first, so a refused object leaves neither a scene object nor a list
    // entry behind.
    if (!_matrix.SetTiles(data.position, data.flip, idInstance, footprint)) {
        LogManagerError("AddObject",
                        "idInstance:" + idInstance +
                            " idObj=" + std::to_string(data.objCat->idItem),
                        "Can not put object in matrix");
        return nullptr;
    }
    engine::SceneObject& object = _objectsContainer->AddChild(data.objCat->namePrefab);
    ApplyTransforms::ApplyPosition(object, data.position);
    ApplyTransforms::ApplyRotation(object, data.flip);
    auto& controller = object.AddComponent<ObjectRoomController>();
    controller.objectsRoomManager = this;
    controller.Initialice(std::move(data));
    // Comes after the controller's Initialice, since the loader reads the record from it. If the
    // model is loaded already, the object is complete when this returns; otherwise it shows up
    // later.
    object.AddComponent<ObjectRoomLoader>().Initialice(controller);
    // Listed before the event is raised, so that listeners can find the object by its id.
    _listObjectsRoom.push_back(&controller);
    OnObjectHasChanged.Invoke(idInstance, TYPE_OBJECT_OPERATIONS::ADD);
    return &controller;
}

// The server has decided: an object that doesn't fit into this client's grid is moved all the same,
// but takes no cells.
bool ObjectsRoomManager::MoveRotateObject(const std::string& idInstance, const Tile& position,
                                          FlipTypes flip, TYPE_OBJECT_OPERATIONS operation) {
    ObjectRoomController* controller = Find(idInstance, "MoveObject");
    if (!controller) return false;
    RoomObjectData& data = controller->roomObjectData();
    const auto footprint = data.GetCurrentTiles();
    // Must be worked out before the record is overwritten below, or it would always be true.
    const bool stays = data.position.EqualTo(position) && data.flip == flip;
    // Reads the old position and flip from the record, so it has to run before they change;
    // otherwise the old cells would stay taken. Freeing them first also lets an object move by one
    // cell onto part of its own footprint.
    _matrix.CleanObjectsCells(data, footprint);
    data.position = position;
    data.flip = flip;
    ApplyTransforms::ApplyPosition(controller->object(), position);
    ApplyTransforms::ApplyRotation(controller->object(), flip);
    if (stays) { // SetTiles would refuse the object's own cells if an avatar stands there
        _matrix.PutTiles(position, flip, idInstance, footprint);
    } else if (!_matrix.SetTiles(position, flip, idInstance, footprint)) {
        LogManagerError("MoveObject",
                        "idInstance:" + idInstance + "idObj:" + std::to_string(data.objCat->idItem),
                        "Can not move object");
        // The record and the scene object have the new place by now, but listeners aren't told of
        // the move.
        return false;
    }
    OnObjectHasChanged.Invoke(idInstance, operation);
    return true;
}

bool ObjectsRoomManager::RemoveObject(const std::string& idInstance) {
    // Uses GetObject and not Find, so an unknown id gives false without a log line.
    ObjectRoomController* controller = GetObject(idInstance);
    if (!controller) return false;
    const RoomObjectData& data = controller->roomObjectData();
    _matrix.CleanObjectsCells(data, data.GetCurrentTiles());
    // Taken off the list before the event, so listeners that search the room no longer find it.
    // The controller itself lives on until the end of the frame, which keeps the pointer usable
    // below.
    std::erase_if(_listObjectsRoom, [&](const auto& each) { return each == controller; });
    controller->object().SetActive(false); // Destroy takes effect only after this frame
    controller->object().Destroy();
    OnObjectHasChanged.Invoke(idInstance, TYPE_OBJECT_OPERATIONS::REMOVE);
    return true;
}

// Swaps the footprint of an object that stays where it is. The caller gives both sets of cells, as
// the record isn't changed here and can't tell old from new. The new cells are put down without
// asking whether they are free.
bool ObjectsRoomManager::ChangeObjectTiles(const std::string& idInstance,
                                           const std::vector<Tile>& oldTiles,
                                           const std::vector<Tile>& newTiles) {
    const ObjectRoomController* controller = Find(idInstance, "ChangeObjectTiles");
    if (!controller) return false;
    const RoomObjectData& data = controller->roomObjectData();
    _matrix.CleanObjectsCells(data, oldTiles);
    _matrix.PutTiles(data.position, data.flip, idInstance, newTiles);
    OnObjectHasChanged.Invoke(idInstance, TYPE_OBJECT_OPERATIONS::CHANGE_TILES);
    return true;
}

// Frees cells in the matrix and nothing else: the objects stay in the list and in the scene, and
// no event is raised. What can't be removed, such as walls and floors, keeps its cells.
void ObjectsRoomManager::CleanAllTilesObObects() {
    for (ObjectRoomController* controller :
         Where([](const ObjectCatalogItem& row) { return row.isRemovable; })) {
        const RoomObjectData& data = controller->roomObjectData();
        _matrix.CleanObjectsCells(data, data.objCat->tiles());
    }
}

// --- Painting ---

ObjectsRoomManager::List ObjectsRoomManager::AffectedBy(ObjectRoomController& object) const {
    const ObjectCatalogItem& row = *object.roomObjectData().objCat;
    // Some kinds are painted together: if the row says so and the room has four objects of that
    // type, all four are returned, the given one among them. Otherwise the list holds just the
    // given object.
    return row.affectSameType ? GetObjectsSameType(row.objectType) : List{&object};
}

// Runs one of the controller's ChangeXToPart methods, passed as a member pointer, on all affected
// objects. True means that the object was found; whether the part and the paint exist is checked
// and logged by each controller. The event is raised once, with the id of the named object,
// however many were painted.
bool ObjectsRoomManager::Paint(const std::string& idInstance, std::string_view caller, int layerId,
                               int id, ChangePart change, TYPE_OBJECT_OPERATIONS operation) {
    ObjectRoomController* object = Find(idInstance, caller);
    if (!object) return false;
    for (ObjectRoomController* each : AffectedBy(*object)) {
        (each->*change)(layerId, id);
    }
    OnObjectHasChanged.Invoke(idInstance, operation);
    return true;
}

bool ObjectsRoomManager::ChangeColorToObjectPart(const std::string& idInstance, int layerId,
                                                 int idColor) {
    return Paint(idInstance, "ChangeColorToObjectPart", layerId, idColor,
                 &ObjectRoomController::ChangeColorToPart, TYPE_OBJECT_OPERATIONS::CHANGE_COLOR);
}

bool ObjectsRoomManager::ChangeStickerToObjectPart(const std::string& idInstance, int layerId,
                                                   int idSticker) {
    return Paint(idInstance, "ChangeStickerToObjectPart", layerId, idSticker,
                 &ObjectRoomController::ChangeStickerToPart,
                 TYPE_OBJECT_OPERATIONS::CHANGE_STICKER);
}

bool ObjectsRoomManager::ChangeTextureToObjectPart(const std::string& idInstance, int layerId,
                                                   int idTexture) {
    return Paint(idInstance, "ChangeTextureToObjectPart", layerId, idTexture,
                 &ObjectRoomController::ChangeTextureToPart,
                 TYPE_OBJECT_OPERATIONS::CHANGE_TEXTURE);
}

bool ObjectsRoomManager::ChangeMaterialObject(
    const std::string& idInstance, const std::vector<MaterialStructInstance>& materials) {
    ObjectRoomController* object = Find(idInstance, "ChangeMaterialObject");
    if (!object) return false;
    for (ObjectRoomController* each : AffectedBy(*object)) {
        // An object of the same type but with another number of parts refuses the list and keeps
        // its look, while the others change.
        each->ApplyMaterial(materials);
    }
    return true;
}

// --- Questions ---

template<class Condition>
ObjectsRoomManager::List ObjectsRoomManager::Where(Condition condition) const {
    List found;
    for (const auto& controller : _listObjectsRoom) {
        // The entries are references that can be null; such an entry is passed over before its
        // record is read.
        if (controller && condition(*controller->roomObjectData().objCat)) {
            found.push_back(controller);
        }
    }
    return found;
}

// Searches the whole list and says nothing on failure. Ids are taken to be unique: the first match
// is returned.
ObjectRoomController* ObjectsRoomManager::GetObject(std::string_view idInstance) const {
    for (const auto& controller : _listObjectsRoom) {
        if (controller && controller->roomObjectData().idInstance == idInstance) return controller;
    }
    return nullptr;
}

// For callers to whom a missing object is an error: the log line carries the caller's name, so the
// failed operation can be told from the others.
ObjectRoomController* ObjectsRoomManager::Find(const std::string& idInstance,
                                               std::string_view caller) const {
    ObjectRoomController* controller = GetObject(idInstance);
    if (!controller) LogManagerError(caller, "idInstance:" + idInstance, "Invalid idInstance");
    return controller;
}

ObjectsRoomManager::List ObjectsRoomManager::GetObjectsSameType(ObjectTypes type) const {
    return Where([type](const ObjectCatalogItem& row) { return row.objectType == type; });
}

ObjectsRoomManager::List ObjectsRoomManager::GetListOfInteractiveObjects() const {
    // Goes by the catalog row, so an object counts even while its model is still loading.
    return Where([](const ObjectCatalogItem& row) { return !row.extraProps.empty(); });
}

static bool IsAmong(const ObjectCatalogItem& row, const std::vector<ObjectTypes>& types,
                    bool acceptObjectsToPutOnWalls) {
    // An empty list of types matches nothing. With acceptObjectsToPutOnWalls false, a wall object
    // is left out even if its type is listed.
    return std::ranges::count(types, row.objectType) > 0 &&
           (acceptObjectsToPutOnWalls || !row.IsWallObject());
}

ObjectsRoomManager::List
ObjectsRoomManager::GetListOfObjectsByType(const std::vector<ObjectTypes>& types,
                                           bool acceptObjectsToPutOnWalls) const {
    // Capturing by reference is enough, since Where calls the condition before it returns and
    // doesn't keep it.
    return Where([&](const ObjectCatalogItem& row) {
        return IsAmong(row, types, acceptObjectsToPutOnWalls);
    });
}

ObjectsRoomManager::List
ObjectsRoomManager::GetListOfObjectsWithStickers(const std::vector<ObjectTypes>& types,
                                                 bool acceptObjectsToPutOnWalls) const {
    return Where([&](const ObjectCatalogItem& row) {
        // Asks the row whether stickers are allowed, not whether the object has one now.
        return IsAmong(row, types, acceptObjectsToPutOnWalls) && row.AllowStickers();
    });
}
