/*
 * Builds the room's managers around one grid, connects them with the camera and the interface, and
 * takes them down in a fixed order. Initialice must come before editing and camera limits, since
 * those methods use the managers unchecked; a grid that IsMatrixZero reports as zero makes the
 * room an outside area, with other light and another walk manager. Edits are worked out on the
 * expected state of objects and sent as requests. Whoever needs the player to keep still takes a
 * RoomHold.
 */
#include "rooms/scene/CurrentRoom.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "data/bags/ObjectsBag.h"
#include "data/rooms/Matrix.h"
#include "engine/render/Camera.h"
#include "offline/tables/LocalCatalog.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/OutsideManager.h"
#include "rooms/scene/RoomSceneManager.h"
#include "rooms/scene/RoomSnapshotAvatarManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "rooms/walk/WalkInsideManager.h"
#include "rooms/walk/WalkOutsideManager.h"
#include "tutorials/TutorialMissionGoManager.h"

ENGINE_COMPONENT(CurrentRoom);

using engine::SceneObject;
using engine::Vec3;

namespace {

engine::Ref<CurrentRoom>& Slot() {
    static engine::Ref<CurrentRoom> slot;
    return slot;
}

constexpr float CellSize = 0.5f, CellSizeOfTileGame = 0.7f;

} // namespace

CurrentRoom* CurrentRoom::Instance() {
    return Slot();
}

// Defined here, where the managers' types are complete, as destroying them through smart pointers
// requires.
CurrentRoom::CurrentRoom() = default;
CurrentRoom::~CurrentRoom() = default;

void CurrentRoom::Fields(engine::FieldList& f) {
    f("cameraSystem", cameraSystem)("roomSceneManager", roomSceneManager);
    f("inputBuildManager", inputBuildManager)("roomUIReferences", roomUIReferences);
    f("objectsContainer", objectsContainer)("avatarsContainer", avatarsContainer);
    f("directionalLightOutside", directionalLightOutside);
    f("directionalLightInside", directionalLightInside)("skyBoxNeon", skyBoxNeon);
}

void CurrentRoom::OnCreated() {
    Slot() = this;
}

// The order matters: each manager may still use those that are destroyed after it.
void CurrentRoom::OnDestroyed() {
    TutorialMissionGoManager::DestroyCurrentMission();
    // Goes first among the managers because it was given references to the avatars and the grid.
    // The grid itself isn't reset here, so it outlasts them.
    _walkManager.reset();
    _selectedObject.reset();
    _objectsRoomManager.reset();
    _avatarsManager.reset();
    _outsideManager.reset();
    // These tables don't belong to a manager of this room, so resetting the managers wouldn't
    // empty them.
    MaterialsManager::ClearMaterialsTable();
    Qelm_UI_AbstractElement::CleanDeliveries();
}

void CurrentRoom::Initialice(const std::string& userId, const RoomData& roomData, int hearts) {
    const float cell = IsTileGameRoom() ? CellSizeOfTileGame : CellSize;
    // The cell size is shared by everything that turns tiles into positions, so it is set before
    // the grid and the managers exist.
    Matrix::SET_UNIT_MATRIX_XYZ(cell, cell, roomData.unitMatrixz);
    // IsMyRoom compares this id, so it must be stored before the objects manager is created below.
    _userId = userId;
    _roomData = roomData;
    roomHearts = hearts;

    // Takes the size in y before the size in x.
    _matrix = std::make_unique<Matrix>(roomData.maxy, roomData.maxx, roomData.maxz);
    _avatarsManager =
        std::make_unique<AvatarsManager>(*avatarsContainer, *_matrix, roomData.initialPosition);
    _objectsRoomManager = std::make_unique<ObjectsRoomManager>(
        *objectsContainer, *_matrix, IsMyRoom(),
        ObjectsRoomManager::Select{this, &CurrentRoom::SelectAdded});
    // Created after ObjectsRoomManager, which must receive the server's paint messages first.
    _selectedObject = std::make_unique<SelectedObjectManager>();
    _snapshots = std::make_unique<RoomSnapshotAvatarManager>();

    SetUpCamera();
    const bool isOutside = _matrix->IsMatrixZero();
    directionalLightOutside->SetActive(isOutside);
    directionalLightInside->SetActive(!isOutside);
    // Created after the lights are switched on, so that the area's own sky replaces theirs.
    if (const RoomInformation* room = GameData::roomInformation())
        _outsideManager = std::make_unique<OutsideManager>(*objectsContainer, _roomData, *room);
    if (isOutside) {
        _walkManager =
            std::make_unique<WalkOutsideManager>(*cameraSystem, *_avatarsManager, *_matrix);
    } else {
        _walkManager =
            std::make_unique<WalkInsideManager>(*cameraSystem, *_avatarsManager, *_matrix);
    }
    // Comes after the walk manager has been chosen, and makes sure that the room starts without a
    // hold on walking.
    SetBuildMode(false);
    if (IsMyRoom()) PreloadBag();
}

// Null means that the room has no game. Listeners of OnGameRoom hear of any game, while the saved
// flag and the neon sky are for the tile game alone.
void CurrentRoom::CreateGameRoom(const GameRoomParameters* gameRoomParameters) {
    if (!gameRoomParameters) return;
    OnGameRoom.Invoke(*gameRoomParameters);
    TutorialMissionGoManager::StopMission();
    if (!IsTileGameRoom()) return;
    Qelm_PersistentDataManager::SaveBoolean("hasEnterTileMinigame", true);
    skyBoxNeon->SetActive(true);
}

void CurrentRoom::SetUpCamera() {
    cameraSystem->SetDirectPosition(_roomData.cameraPosition);
    cameraSystem->SetFieldOfView(_roomData.startZoom);
    // Must precede the zoom value, which is clamped to this range. With the default range of 30 to
    // 70, a room that asks for 20 would start at 30.
    cameraSystem->SetZoomRange(_roomData.minZoom, _roomData.maxZoom);
    cameraSystem->SetCameraZoomMoveForward(_roomData.cameraSize);
    // KeepFloorInView may narrow these limits later.
    cameraSystem->limitsTopLeft = _roomData.limitDragPositionMin;
    cameraSystem->limitsDownRight = _roomData.limitDragPositionMax;
    cameraSystem->canMakeRayCastForYPosition = _matrix->IsMatrixZero();
}

// Loads the models of the player's objects, so that they appear at once when he pulls them out.
void CurrentRoom::PreloadBag() {
    for (const auto& item : GameData::objectBag().items()) {
        Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemModel>(item->getObjCat()->namePrefab);
    }
}

// --- Kind ---

bool CurrentRoom::Is(bool (RoomInformation::*kind)() const) {
    // Without room information, the answer is false for every kind.
    const RoomInformation* room = GameData::roomInformation();
    return room && (room->*kind)();
}

bool CurrentRoom::IsMyRoom() const {
    return IsPlayer(_userId);
}

// --- Editing ---

void CurrentRoom::SetBuildMode(bool flag) {
    // Switching on is refused to visitors who aren't moderators. Switching off is never refused,
    // so it can be called without checking first.
    if (flag && !IsMyRoom() && !GameData::userInformation().moderator) return;
    inputBuildManager->SetEnable(flag);
    // Outside, the player may go on walking while he edits.
    const bool holds = flag && _walkManager && !_matrix->IsMatrixZero();
    // The hold lasts as long as _building keeps it. Assigning null gives walking back, but doesn't
    // touch holds taken by others.
    _building = holds ? _walkManager->canWalk.Hold() : nullptr;
}

// Selects a new object, unless the bag is closed or the player has turned to another object since.
void CurrentRoom::SelectAdded(ObjectRoomController& object) {
    if (inputBuildManager->IsEnabled() && inputBuildManager->selectsAdded())
        _selectedObject->SetObjectSelected(object);
}

void CurrentRoom::RotateObject() {
    ObjectRoomController* object = _selectedObject->GetObjectSelected();
    if (!object || !object->roomObjectData().objCat->isRemovable) return;
    // An object that is being carried has no settled position to test the turned footprint at.
    if (inputBuildManager->IsDragging() || inputBuildManager->CarriesAnother(*object)) return;
    PendingEdits& edits = inputBuildManager->pendingEdits();
    // Taken from the pending edits, not from the object itself, so a second tap builds on the
    // first even before the server has answered.
    RoomObjectData turned = edits.Expected(*object);
    const FlipTypes flip = GetNextValidFlip(*object);
    // Stores the new orientation and compares it with the old one. If they are equal, no other
    // orientation fits and nothing is sent.
    if (flip == std::exchange(turned.flip, flip)) return;
    // Built before `turned` is moved into the pending edit on the next line.
    const OutputRotateObject request({turned.idInstance, turned.position, flip});
    edits.Ask(request, {.object = std::move(turned), .original = object});
}

// Tries the orientations in turn and returns the first that fits. After a full circle it returns
// the present one, which isn't tested again; RotateObject takes that as a failure.
FlipTypes CurrentRoom::GetNextValidFlip(const ObjectRoomController& object) {
    const PendingEdits& edits = inputBuildManager->pendingEdits();
    // Kept for its lifetime, not for a call: it has to span the search, which clears cells of the
    // grid and doesn't put them back itself.
    const PendingEdits::Grid grid(edits, *_matrix);
    const RoomObjectData& data = edits.Expected(object);
    const std::vector<Tile> footprint = data.GetCurrentTiles();
    // Frees the object's own cells, or it would stand in its own way when turned.
    _matrix->CleanObjectsCells(data, footprint);
    FlipTypes flip = data.flip;
    do {
        flip = FlipUtils::GetNextFlip(flip);
    } while (flip != data.flip && !_matrix->CanPutObjectInMatrix(data.position, flip, footprint));
    return flip;
}

void CurrentRoom::UpdateLocalObjectsCatalog() {
    _objectsRoomManager->CleanAllTilesObObects();
    GameData::objectCatalog().UpdateItems(LocalCatalog::GetCatalogObjects());
}

// --- Camera ---

SceneObject* CurrentRoom::MyAvatar() const {
    // Null before Initialice and as long as the player has no avatar; callers then leave the
    // camera alone.
    AbstractAvatarController* avatar =
        _avatarsManager ? _avatarsManager->myAvatarController() : nullptr;
    return avatar ? &avatar->object() : nullptr;
}

void CurrentRoom::AlignCameraToPosition(const Vec3& position, engine::Callback<void()> callback) {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    cameraSystem->SetLookAtPosition(position, Vec3(0), std::move(callback));
}

void CurrentRoom::AlignCameraToTarget(SceneObject& target, const Vec3& offset,
                                      engine::Callback<void()> callback) {
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
    cameraSystem->SetLookAtObject(target, offset, std::move(callback));
}

// Makes no click sound, unlike the other two. If aligning is held or there is no avatar, the
// callback is dropped without being called, so nothing may depend on it.
void CurrentRoom::AlignCameraWithAvatar(engine::Callback<void()> callback) {
    SceneObject* avatar = MyAvatar();
    if (flagAlignCameraWithUser && avatar)
        cameraSystem->SetLookAtObject(*avatar, Vec3(0), std::move(callback));
}

void CurrentRoom::StartFollowObject(SceneObject& target, bool canInterruptObjectToFollow) {
    cameraSystem->SetObjectToFollow(target, canInterruptObjectToFollow);
}

void CurrentRoom::StopFollowObject() {
    cameraSystem->StopFollowingObject();
}

void CurrentRoom::StartWalking() {
    // Passing true keeps taps and pinches working on the way, and lets InterruptWalk end the
    // follow.
    if (SceneObject* avatar = MyAvatar()) cameraSystem->SetObjectToFollow(*avatar, true);
}

void CurrentRoom::InterruptWalk() {
    cameraSystem->InterruptWalk();
}

// Collects the box around all floor cells and cuts the camera's limits down to it. Limits of -18
// to 47 and a floor from 0 to 10 give 0 to 10. It never widens them, so a floor that grows later
// doesn't win back lost room.
void CurrentRoom::KeepFloorInView() {
    // Starts inside out, so that the first cell sets both corners. If no cell comes, low stays
    // above high, which the check below relies on.
    Vec3 low(1e6f), high(-1e6f);
    for (const ObjectRoomController* floor :
         _objectsRoomManager->GetObjectsSameType(ObjectTypes::FLOOR)) {
        const RoomObjectData& data = floor->roomObjectData();
        for (Tile cell : data.GetCurrentTiles()) {
            // Cells are relative to the object, so they are turned before its position is added.
            cell.ApplyFlip(data.flip);
            const Vec3 at = Matrix::GetVector3FromTile(cell.gridx + data.position.gridx,
                                                       cell.gridy + data.position.gridy, 0);
            low = glm::min(low, at);
            high = glm::max(high, at);
        }
    }
    if (low.x > high.x) return; // landscapes have no floors
    cameraSystem->limitsTopLeft = glm::max(cameraSystem->limitsTopLeft, low);
    cameraSystem->limitsDownRight = glm::min(cameraSystem->limitsDownRight, high);
}

engine::Camera* CurrentRoom::GetActiveCamera() const {
    return cameraSystem->GetActiveCamera();
}

// Switches only the camera, so the room goes on running unseen. Without a room or a camera it does
// nothing.
void CurrentRoom::ShowRoom(bool visible) {
    const CurrentRoom* room = Instance();
    engine::Camera* camera = room ? room->GetActiveCamera() : nullptr;
    if (camera) camera->SetEnabled(visible);
}

// --- Holds ---

static void Add(RoomHold& hold, const RoomHold& more) {
    hold.insert(hold.end(), more.begin(), more.end());
}

// Stops the player's drags and AlignCameraWithAvatar. Direct calls such as AlignCameraToTarget
// still move the view.
RoomHold CurrentRoom::HoldCamera() {
    return {flagAlignCameraWithUser.Hold(), cameraSystem->canMoveCamera.Hold()};
}

RoomHold CurrentRoom::HoldWalking() {
    // A hold taken before the walk manager exists is empty, and won't stop the one created later.
    if (!_walkManager) return {};
    return {_walkManager->canWalk.Hold(), _walkManager->canSelectUser.Hold()};
}

// Gathers the holds on interface, walking and camera in one value, so the caller can give them
// back together.
RoomHold CurrentRoom::HoldPlayer() {
    RoomHold hold{roomUIReferences->canUse.Hold()};
    Add(hold, HoldWalking());
    Add(hold, HoldCamera());
    return hold;
}
