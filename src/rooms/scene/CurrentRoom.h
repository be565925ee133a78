#pragma once

#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "data/rooms/Tile.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "rooms/scene/Permission.h"

#include <memory>
#include <string>

class AbstractWalkManager;
class AvatarsManager;
class CameraSystem;
class InputBuildManager;
class Matrix;
class ObjectRoomController;
class ObjectsRoomManager;
class OutsideManager;
class RoomSceneManager;
class RoomSnapshotAvatarManager;
class SelectedObjectManager;
class UI_RoomReferences;
struct GameRoomParameters;

namespace engine {
class Camera;
}

// The room that is shown. The scene has one; everything in a room reaches the others through it:
//
//     CurrentRoom::Instance()->matrix()->CanPutObjectInMatrix(...)
//
// The managers exist from the server's answer to the join until the scene ends; before that, their
// accessors give null. `isReady` is true while the player can see and use the room.
class CurrentRoom : public engine::Component {
public:
    static CurrentRoom* Instance(); // null outside of rooms

    CurrentRoom();
    ~CurrentRoom() override;
    void Fields(engine::FieldList& f) override;

    // Builds the grid and the managers, and sets camera and lights up. Once per scene.
    void Initialice(const std::string& userId, const RoomData& roomData, int roomHearts);
    // When the objects are there. Without parameters, and for a game that is not known, there is
    // none.
    void CreateGameRoom(const GameRoomParameters* gameRoomParameters);

    // For what stands beside this in the scene and belongs to some rooms only (GetComponent finds
    // it): a game begins; the room's music is due, unless somebody plays his own.
    engine::Event<const GameRoomParameters&> OnGameRoom;
    engine::Event<bool& /* playsRoomMusic */> OnMusic;

    // --- What belongs to the room ---
    const std::string& userId() const { return _userId; } // its owner's
    const RoomData& roomData() const { return _roomData; }
    Matrix* matrix() const { return _matrix.get(); }
    AvatarsManager* avatarsManager() const { return _avatarsManager.get(); }
    ObjectsRoomManager* objectsRoomManager() const { return _objectsRoomManager.get(); }
    SelectedObjectManager* selectedObject() const { return _selectedObject.get(); }
    AbstractWalkManager* walkManager() const { return _walkManager.get(); }
    OutsideManager* outsideManager() const { return _outsideManager.get(); }
    RoomSnapshotAvatarManager* roomSnapshotAvatarManager() const { return _snapshots.get(); }

    // --- What belongs to the scene ---
    CameraSystem* GetCameraSystem() const { return cameraSystem.get(); }
    RoomSceneManager* GetRoomSceneManager() const { return roomSceneManager.get(); }
    InputBuildManager* GetInputBuildManager() const { return inputBuildManager.get(); }
    UI_RoomReferences* GetRoomUIReferences() const { return roomUIReferences.get(); }

    int roomHearts = 0;
    bool isReady = false;
    Permission flagAlignCameraWithUser; // whether the camera may be sent to the player's avatar

    // --- What kind of room it is ---
    bool IsMyRoom() const;
    bool IsNeighBour() const { return !IsMyRoom() && IsPrivateRoom(); }
    static bool IsOutside() { return Is(&RoomInformation::IsOutside); }
    static bool IsForest() { return Is(&RoomInformation::IsForest); }
    static bool IsPark() { return Is(&RoomInformation::IsPark); }
    static bool IsGameRoom() { return Is(&RoomInformation::IsGameRoom); }
    static bool IsTileGameRoom() { return Is(&RoomInformation::IsTileGameRoom); }
    static bool IsPublicRoom() { return Is(&RoomInformation::IsPublicRoom); }
    static bool IsPrivateRoom() { return Is(&RoomInformation::IsPrivateRoom); }
    static bool IsNewBigRoom() { return Is(&RoomInformation::IsNewBigRoom); }
    static bool IsDiscoRoom() { return Is(&RoomInformation::IsDiscoRoom); }
    static bool IsLabRoom() { return Is(&RoomInformation::IsLabRoom); }
    static bool IsFantasyRoom() { return Is(&RoomInformation::IsFantasyRoom); }
    static bool IsPinkRoom() { return Is(&RoomInformation::IsPinkRoom); }

    // --- Editing ---
    // Only the owner and moderators may switch it on. Nobody walks while they build.
    void SetBuildMode(bool flag);

    // Asks the server to turn the selected object to the next direction in which it fits.
    void RotateObject();
    FlipTypes GetNextValidFlip(const ObjectRoomController& object);

    // For developers who have changed the built-in catalog: takes it in place of the server's. What
    // players may take up has no cells from then on.
    void UpdateLocalObjectsCatalog();

    // --- The camera; callbacks run when it has arrived ---
    void AlignCameraToPosition(const engine::Vec3& position, engine::Callback<void()> callback);
    void AlignCameraToTarget(engine::SceneObject& target, const engine::Vec3& offset,
                             engine::Callback<void()> callback);
    void AlignCameraWithAvatar(engine::Callback<void()> callback = {});
    // Unless it can be interrupted, the player cannot move the camera meanwhile.
    void StartFollowObject(engine::SceneObject& target, bool canInterruptObjectToFollow = false);
    void StopFollowObject();
    void StartWalking(); // follows the player's avatar
    void InterruptWalk();
    engine::Camera* GetActiveCamera() const;
    void KeepFloorInView(); // that has been laid: the middle of the picture stays above it
    static void
    ShowRoom(bool visible); // off while a screen covers it: drawing it would be for nothing

    // --- While a guided scene plays, for as long as the result is kept (Permission.h) ---
    [[nodiscard]] RoomHold HoldCamera();
    [[nodiscard]] RoomHold HoldWalking(); // and taps on others
    [[nodiscard]] RoomHold HoldPlayer();  // both, and everything that lies over the room

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    static bool Is(bool (RoomInformation::*kind)() const);
    engine::SceneObject* MyAvatar() const; // null: not in the room
    void SetUpCamera();
    void SelectAdded(ObjectRoomController& object);
    static void PreloadBag();

    engine::Ref<CameraSystem> cameraSystem;
    engine::Ref<RoomSceneManager> roomSceneManager;
    engine::Ref<InputBuildManager> inputBuildManager;
    engine::Ref<UI_RoomReferences> roomUIReferences;
    engine::Ref<engine::SceneObject> objectsContainer, avatarsContainer;
    engine::Ref<engine::SceneObject> directionalLightOutside, directionalLightInside;
    engine::Ref<engine::SceneObject> skyBoxNeon;

    std::string _userId;
    RoomData _roomData;
    std::unique_ptr<Matrix> _matrix;
    std::unique_ptr<AvatarsManager> _avatarsManager;
    std::unique_ptr<SelectedObjectManager> _selectedObject;
    std::unique_ptr<ObjectsRoomManager> _objectsRoomManager;
    std::unique_ptr<OutsideManager> _outsideManager;
    std::unique_ptr<RoomSnapshotAvatarManager> _snapshots;
    std::unique_ptr<AbstractWalkManager> _walkManager;
    Permission::Holding _building; // nobody walks while he builds
};
