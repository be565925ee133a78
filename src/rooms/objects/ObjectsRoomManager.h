#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "engine/core/Enum.h"
#include "rooms/objects/ObjectRoomController.h"

class Matrix;

NAMED_ENUM(TYPE_OBJECT_OPERATIONS, NONE, ADD, MOVE, ROTATE, REMOVE, CHANGE_TILES, CHANGE_TEXTURE,
           CHANGE_COLOR, CHANGE_STICKER);

// The objects that stand in the room. Players only ask the server for changes. Its answers reach
// everyone in the room, and this class applies them to the scene and to the grid.
class ObjectsRoomManager : public engine::Trackable, public IReceiveTrama {
public:
    // `select` is called with each object that has just been placed in the player's own room.
    using Select = engine::Callback<void(ObjectRoomController&)>;
    ObjectsRoomManager(engine::SceneObject& objectsContainer, Matrix& matrix, bool isMyRoom,
                       Select select);

    // Raised after a change, with the id of the object that the request named. It is static,
    // and outlives the rooms.
    inline static engine::Event<const std::string&, TYPE_OBJECT_OPERATIONS> OnObjectHasChanged;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // --- Changes on this client; null or false if they fail ---
    ObjectRoomController* AddObject(RoomObjectData data);
    bool MoveRotateObject(const std::string& idInstance, const Tile& position, FlipTypes flip,
                          TYPE_OBJECT_OPERATIONS operation);
    bool RemoveObject(const std::string& idInstance);
    bool ChangeObjectTiles(const std::string& idInstance, const std::vector<Tile>& oldTiles,
                           const std::vector<Tile>& newTiles);

    // Parts are numbered as in the catalog row. Painting a wall paints all walls.
    bool ChangeColorToObjectPart(const std::string& idInstance, int layerId, int idColor);
    bool ChangeStickerToObjectPart(const std::string& idInstance, int layerId, int idSticker);
    bool ChangeTextureToObjectPart(const std::string& idInstance, int layerId, int idTexture);
    bool ChangeMaterialObject(const std::string& idInstance,
                              const std::vector<MaterialStructInstance>& materials);

    // Frees the cells of all removable objects: call it before the catalog is replaced.
    void CleanAllTilesObObects();

    // --- Queries; lists are in the order of placement ---
    using List = std::vector<ObjectRoomController*>;
    ObjectRoomController* GetObject(std::string_view idInstance) const; // null: not here
    List GetObjectsSameType(ObjectTypes type) const;
    List GetListOfInteractiveObjects() const;
    List GetListOfObjectsByType(const std::vector<ObjectTypes>& types,
                                bool acceptObjectsToPutOnWalls) const;
    List GetListOfObjectsWithStickers(const std::vector<ObjectTypes>& types,
                                      bool acceptObjectsToPutOnWalls) const;

private:
    template<class Condition>
    List Where(Condition condition) const;
    ObjectRoomController* Find(const std::string& idInstance, std::string_view caller) const;
    List AffectedBy(ObjectRoomController& object) const;
    using ChangePart = void (ObjectRoomController::*)(int index, int id);
    bool Paint(const std::string& idInstance, std::string_view caller, int layerId, int id,
               ChangePart change, TYPE_OBJECT_OPERATIONS operation);
    void PlaySoundInMyRoom(AUDIO_CLIPS sound) const;

    engine::Ref<engine::SceneObject> _objectsContainer;
    Matrix& _matrix;
    std::vector<engine::Ref<ObjectRoomController>> _listObjectsRoom;
    bool _isMyRoom;
    Select _select;
};
