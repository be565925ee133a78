#pragma once

#include "data/rooms/RoomObjectData.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "rooms/objects/ObjectMaterialLoaderManager.h"
#include "rooms/objects/ObjectRoomHistory.h"

#include <memory>

class AbstractCatalogItem;
class ObjectsRoomManager;

// An object that stands in the room, is dragged through it, or is shown as a preview. Its parts
// are direct children: a part's `id` in the catalog is its child index, from 0.
class ObjectRoomController : public engine::Component {
public:
    // Makes a ghost or a preview, far below the scene; null if its model has not been loaded.
    static ObjectRoomController* GetNewObjectRoomController(RoomObjectData data, bool addExtraProp);
    static ObjectRoomController*
    GetNewObjectRoomController(ObjectCatalogItem* row, std::vector<MaterialStructInstance> look,
                               bool addExtraProp);

    void Initialice(RoomObjectData data);
    // Called when the model is in place. Painting before that only changes the record.
    void SetReady();
    bool flagReady() const { return _flagReady; }

    RoomObjectData& roomObjectData() { return _roomObjectData; }
    const RoomObjectData& roomObjectData() const { return _roomObjectData; }
    ObjectRoomHistory& objectRoomHistory() { return _objectRoomHistory; }

    engine::Ref<ObjectsRoomManager> objectsRoomManager; // null for ghosts and previews
    engine::RayHit rayCastHit;                          // where a ray has last hit the object

    // --- Look: parts are numbered as in the catalog row, not as children ---
    void ApplyMaterial(const std::vector<MaterialStructInstance>& materials);
    void ApplyCurrentMaterial();
    void ApplyInvalidMaterial();
    void ApplyValidMaterialToPart(int index) { ApplyMaterialToPart(index, false); }
    void ApplyInvalidMaterialToPart(int index) { ApplyMaterialToPart(index, true); }

    void ChangeColorToPart(int index, int idColor);
    void ChangeStickerToPart(int index, int idSticker);
    void ChangeTextureToPart(int index, int idTexture);

    // Raised just before a part gets another texture, with the part's index and the new texture.
    engine::Event<int, int> OnChangeTexture;
    // Raised with the child that has got another material.
    engine::Event<engine::SceneObject&> OnPartDressed;

    // A short bounce. Walls, floors and all else that cannot be removed stay still.
    void StartSelectionEffect();
    void ClearSelectionEffect();

    // --- Touch ---
    void AddCollider();
    void HideSelfCollider(); // so that rays pass through what is dragged
    // Passes a tap on to the interactive properties; false if there are none.
    bool SelectObjectForExtraProp();

    // --- Place ---
    void SetNextFlip();
    void SetPrevFlip();
    FlipTypes GetNextFlip() const;

    bool IsSittableObject() const;
    std::vector<Tile> GetPossiblesPositionsForSeat() const; // the cell in front of each seat

    std::string LogName() const; // "idObj:… idInstance:…"

protected:
    void OnDestroyed() override { _objectMaterialLoaderManager.reset(); }

private:
    bool VerifyMaterials(const std::vector<MaterialStructInstance>& materials,
                         std::string_view method) const; // the caller's name
    void ApplyMaterialToPart(int index, bool flagInvalidMaterial);
    bool IsPart(int index, std::string_view method) const;
    bool MayPaint(int index, const AbstractCatalogItem* paint, std::string_view method,
                  std::string_view message, const std::string& which) const;

    std::unique_ptr<ObjectMaterialLoaderManager> _objectMaterialLoaderManager;
    ObjectRoomHistory _objectRoomHistory;
    bool _flagReady = false;
    RoomObjectData _roomObjectData;
};
