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

// The room that is shown. All parts of the room find each other through this one instance:
//
//     CurrentRoom::Instance()->matrix()->CanPutObjectInMatrix(...)
//
// The managers exist from the server's answer to the join until the scene ends; before that, their
// accessors return null. `isReady` is true while the player can see and use the room.
class CurrentRoom : public engine::Component {
public:
    static CurrentRoom* Instance(); // null outside of rooms

    CurrentRoom();
    ~CurrentRoom() override;
    void Fields(engine::FieldList& f) override;

    // Builds the grid and the managers, and sets camera and lights up. Once per scene.
    void Initialice(const std::string& userId, const RoomData& roomData, int roomHearts);
    // Starts the room's game. Call it when the objects have been added. Without parameters, or if
    // the game is unknown, nothing is played.
    void CreateGameRoom(const GameRoomParameters* gameRoomParameters);

    // For components beside this one that only some rooms need. OnGameRoom: a game begins. OnMusic:
    // the room's music is about to start, unless a subscriber sets the flag to false and plays its
    // own.
    engine::Event<const GameRoomParameters&> OnGameRoom;
    engine::Event<bool& /* playsRoomMusic */> OnMusic;

    // --- What belongs to the room ---
    const std::string& userId() const { return _userId; } // the id of the room's owner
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
    // Only the owner and moderators may switch it on. Whoever builds cannot walk.
    void SetBuildMode(bool flag);

    // Asks the server to turn the selected object to the next direction in which it fits.
    void RotateObject();
    FlipTypes GetNextValidFlip(const ObjectRoomController& object);

    // For developers who have changed the built-in catalog: uses it instead of the server's. All
    // removable objects lose their cells.
    void UpdateLocalObjectsCatalog();

    // --- The camera; callbacks run when it has arrived ---
    void AlignCameraToPosition(const engine::Vec3& position, engine::Callback<void()> callback);
    void AlignCameraToTarget(engine::SceneObject& target, const engine::Vec3& offset,
                             engine::Callback<void()> callback);
    void AlignCameraWithAvatar(engine::Callback<void()> callback = {});
    // Follows `target` with the camera. Meanwhile the player can't drag the view; he can zoom and
    // tap only if `canInterruptObjectToFollow` is true.
    void StartFollowObject(engine::SceneObject& target, bool canInterruptObjectToFollow = false);
    void StopFollowObject();
    void StartWalking(); // follows the player's avatar
    void InterruptWalk();
    engine::Camera* GetActiveCamera() const;
    void KeepFloorInView(); // limits dragging to the floor's bounding box
    static void
    ShowRoom(bool visible); // switch it off while a screen covers the room, to save drawing

    // --- Holds for guided scenes; each lasts as long as its result is kept (Permission.h) ---
    [[nodiscard]] RoomHold HoldCamera();
    [[nodiscard]] RoomHold HoldWalking(); // also holds taps on other players
    [[nodiscard]] RoomHold HoldPlayer();  // holds both, and everything that lies over the room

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
    Permission::Holding _building; // keeps the player from walking while he builds
};
