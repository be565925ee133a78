/*
 * Turns touches into requests to add, move or remove room objects. Each frame HandleFinger takes
 * one finger through Press, Drag and Release, and Glide then eases the ghost towards the position
 * that FindPlace has chosen. Everything about the current drag is in _drag. LetGo empties it and
 * hands the ghost to _pending along with the request; ReceiveTrama takes it out again when the
 * answer arrives, and dissolves it. Objects from the bag come in through StartDraggingBagObject
 * and then follow the same path. A new drag starts only after End has cleared the one before.
 */
#include "rooms/edit/InputBuildManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/ObjectBagItem.h"
#include "data/rooms/Matrix.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Outline.h"
#include "engine/render/Screen.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "protocol/room/ObjectEdits.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ApplyTransforms.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/walk/AbstractWalkManager.h"

#include <cmath>

ENGINE_COMPONENT(InputBuildManager);

using engine::Touch;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float HeightOfDragPlane = 0.61f; // just above the floor
constexpr float SecondsBack = 0.15f, SecondsToBag = 0.35f;
constexpr float SecondsDown = 0.1f;
constexpr float LiftOfGhost = 0.08f;
constexpr float GhostSpeed = 40; // how fast it eases towards its goal, per second

CurrentRoom& Room() {
    return *CurrentRoom::Instance();
}

std::vector<ObjectRoomController*> ObjectsUnder(const Vec2& pixel) {
    return AbstractWalkManager::GetObjectRoomControllerListUnderRay(
        CameraSystem::GetRaycastHit(pixel));
}

const ObjectCatalogItem& RowOf(const ObjectRoomController& object) {
    return *object.roomObjectData().objCat;
}

} // namespace

// Updates after the camera, which must see a press before Press() locks the camera's movement.
InputBuildManager::InputBuildManager() {
    SetOrder(1);
}

void InputBuildManager::Fields(engine::FieldList& f) {
    f.InScene("removeObjectZone", removeObjectZone).InScene("clickImage", clickImage);
    f("colorValid", colorValid)("colorInvalid", colorInvalid);
}

// Subscribes before ObjectsRoomManager, so that the ghost is gone when the answer is applied.
void InputBuildManager::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(this, {IncomingMoveObject::Id, IncomingRotateObject::Id,
                                               IncomingAddObject::Id, IncomingRemoveObject::Id});
    if (clickImage) clickImage->object().SetActive(false);
}

void InputBuildManager::SetEnable(bool enable) {
    flagBuildMode = enable;
    // Done in both directions, so that a finger that was down before the switch is not followed
    // after it.
    LiftFinger();
    if (!enable) ResetIfDraggingToDefault();
}

// --- The finger ---

void InputBuildManager::OnUpdate() {
    const CurrentRoom* room = CurrentRoom::Instance();
    if (!room || !room->isReady) return;
    if (flagBuildMode) HandleFinger();
    // Comes after the finger, so that the ghost already moves towards the goal chosen in this
    // frame.
    Glide();
}

// Also gives up the hold on the view that a press on a waiting ghost has taken; otherwise the view
// would stay locked after the finger has gone.
void InputBuildManager::LiftFinger() {
    _finger.reset();
    _viewHold.reset();
}

void InputBuildManager::HandleFinger() {
    auto& interface = world().System<engine::Interface>();
    for (const Touch& touch : world().System<engine::Input>().touches()) {
        if (touch.id == _finger) {
            _pointer = touch.position;
            // Relies on the order of the phases: Ended and those after it finish the touch.
            if (touch.phase < Touch::Phase::Ended) continue;
            LiftFinger();
            touch.phase == Touch::Phase::Cancelled ? ResetIfDraggingToDefault() : Release();
        } else if (touch.phase != Touch::Phase::Began || interface.Holds(touch.id)) {
            // A finger that came down on the interface is not picked up later, when it slides off.
            // A card pulled out of the bag gets round this because StartDraggingBagObject sets
            // _finger itself.
            continue;
        } else if (!_finger) {
            _finger = touch.id;
            _pointer = _pressed = touch.position;
            Press();
        } else if (!_drag.hasStartDragging && _drag.originalDragObject) {
            // Objects that have left their place, and those from the bag, stay on the first
            // finger.
            End(true); // a second finger means a zoom: don't drag the object
        }
    }
    if (!_finger) return;
    // Adds up over the frames until the next press, so that one short movement is enough to spoil
    // a tap on the floor.
    _hasMovedView |= Room().GetCameraSystem()->HasDragScene();
    if (_drag.dragObject) Drag();
}

void InputBuildManager::Press() {
    End(true);
    _hasMovedView = false;
    const auto objects = ObjectsUnder(_pointer);
    _pending.TurnTo(objects.empty() ? nullptr : objects.front());
    if (objects.empty() || !flagMoveObject) {
        _amountClickFloorType = 0;
        return;
    }
    ObjectRoomController& object = *objects.front();
    SelectedObjectManager& selection = *Room().selectedObject();
    if (const PendingEdit* edit = _pending.FindGhost(object)) {
        // A ghost can't be dragged until the server answers. Nor does this press move the view.
        _viewHold = Room().GetCameraSystem()->canMoveCamera.Hold();
        // A ghost from the bag has no object in the room yet, so there is nothing to select.
        edit->original ? selection.SetObjectSelected(*edit->original)
                       : selection.CleanObjectSelected();
        return;
    }
    // Must be worked out before the selection changes below, or the first press on a floor would
    // count as a repeated one.
    const bool isFloorAgain = selection.GetObjectSelected() == &object && RowOf(object).IsFloor();
    _amountClickFloorType = isFloorAgain ? _amountClickFloorType + 1 : 0;
    selection.SetObjectSelected(object);
    ShowClick();
    const std::string& id = object.roomObjectData().idInstance;
    // From here on the object is selected anyway; these checks only decide whether it can be
    // dragged as well.
    if (!RowOf(object).isRemovable || CarriesAnother(object)) return;
    if (!forceMoveIdInstance.empty() && forceMoveIdInstance != id) return;
    StartDrag(object, object.rayCastHit.point);
}

bool InputBuildManager::CarriesAnother(const ObjectRoomController& object) {
    Matrix& matrix = *Room().matrix();
    // Needs a name although nothing uses it: a temporary would be gone before the matrix is read.
    const PendingEdits::Grid grid(_pending, matrix);
    const RoomObjectData& data = _pending.Expected(object);
    return matrix.HasObjectAnotherObjectAbove(
        data.position, *data.objCat, data.flip, data.idInstance, [](const std::string& id) {
            const ObjectRoomController* above = Room().objectsRoomManager()->GetObject(id);
            return !above || RowOf(*above).isRemovable;
        });
}

void InputBuildManager::Drag() {
    // Runs even before the object is lifted, because the test below needs samePosition for the
    // cell under the finger now.
    FindPlace(_pointer - _drag.deltaPosition);
    if (_drag.originalDragObject && !_drag.hasStartDragging) {
        if (_drag.samePosition || IsOnlyTap()) return;
        Lift();
    }
    // Asked after Lift, since nothing counts as dropped before it has left its place.
    const bool isDropped = IsInAlertZone();
    // NORMAL is left for objects that come out of the bag.
    ShowAlert(isDropped                ? BagAlert::WHEN_REMOVE
              : _drag.hasStartDragging ? BagAlert::WHEN_DRAG
                                       : BagAlert::NORMAL);
    ShowValid(_drag.validPosition && !isDropped);
}

// Whether the finger has hardly moved. If such a tap were treated as a drag, an object whose foot
// is hidden would jump onto whatever hides the foot.
bool InputBuildManager::IsOnlyTap() const {
    // In pixels: on a screen 1080 high the finger may stray less than 30.
    const float tremble = world().System<engine::Screen>().size().y / 36;
    return glm::distance(_pointer, _pressed) < tremble;
}

void InputBuildManager::Release() {
    if (!_drag.dragObject) return CountClickOnFloor();
    // Once more with the last position of the finger, so that LetGo does not use the cell of the
    // frame before.
    Drag();
    LetGo();
}

// Three taps on the floor, without moving the view, mean that the player wants to walk there. A
// message tells him to close the bag first.
void InputBuildManager::CountClickOnFloor() {
    if (_hasMovedView) _amountClickFloorType = 0;
    // The press that selects the floor counts as 0 and the next as 1, so the third tap brings the
    // message.
    if (_amountClickFloorType < 2) return;
    _amountClickFloorType = 0;
    UI_MsgPanelManager::SetCloseButtonType(Qelm_Language::GetTextByKey("msg.label.closeBagToWalk"),
                                           UI_MsgPanelManager::AnchorPanel::UPPER_LEFT, false, {});
    UI_SystemManager::Instance().ShowMessage();
}

// --- The ghost ---

void InputBuildManager::StartDrag(ObjectRoomController& object, const Vec3& pressed) {
    const RoomObjectData& data = object.roomObjectData();
    RoomObjectData copy = data.Duplicate();
    copy.flip = _pending.Expected(object).flip; // it may have been turned just now
    auto* ghost = ObjectRoomController::GetNewObjectRoomController(std::move(copy), true);
    // Without a ghost there is no drag, but the object stays selected.
    if (!ghost) return;
    // For an object on a wall, the point that chooses the cell is on the wall, not on a floor.
    Vec3 anchor = object.object().position();
    if (RowOf(object).IsWallObject()) {
        if (data.flip == FlipTypes::G90)
            anchor += Matrix::VECTOR_ADJUST_X + Matrix::VECTOR_ADJUST_Z;
        if (data.flip == FlipTypes::G0) anchor += Matrix::VECTOR_ADJUST_Z - Matrix::VECTOR_ADJUST_Y;
    }
    const engine::Camera& camera = *Room().GetActiveCamera();
    Begin(*ghost);
    // Set after Begin, which replaces the whole of _drag.
    _drag.originalDragObject = &object;
    // Keeps the object from jumping to the finger. Pressed at pixel (500, 300) with the anchor at
    // (480, 260), the offset is (20, 40), and Drag aims at (480, 260) until the finger moves.
    _drag.deltaPosition = Vec2(camera.WorldToScreen(pressed) - camera.WorldToScreen(anchor));
}

void InputBuildManager::StartDraggingBagObject(const ObjectBagItem& objBag, float scaleFactor,
                                               const Touch& finger) {
    End(true);
    if (_pending.Find(objBag.idInstance())) return; // a request for it is unanswered
    _pending.TurnTo(nullptr);
    RoomObjectData data = RoomObjectData::OfNewObject(*objBag.objCat, objBag.materialInstance);
    data.idInstance = objBag.idInstance();
    data.timeStamp = objBag.timeStamp();
    auto* ghost = ObjectRoomController::GetNewObjectRoomController(std::move(data), true);
    if (!ghost) return;
    Begin(*ghost);
    // Drag subtracts this, so the aim is above the finger: at a scale of 2, by 100 pixels.
    _drag.deltaPosition = {0, -BagGhostAboveFinger * scaleFactor};
    _finger = finger.id;
    _pointer = _drag.card = finger.position;
    Drag();
    // Puts the ghost at its goal at once; otherwise Glide would bring it in from wherever it was
    // created.
    ghost->object().SetPosition(_drag.position);
}

void InputBuildManager::Begin(ObjectRoomController& ghost) {
    // Otherwise the rays of FindPlace could hit the ghost itself, as they skip only the original.
    ghost.HideSelfCollider();
    ghost.object().AddComponent<engine::Outline>().hangs =
        ghost.roomObjectData().objCat->IsWallObject();
    ApplyTransforms::ApplyRotation(ghost.object(), ghost.roomObjectData().flip);
    // A fresh value also clears looksValid, so the first ShowValid paints the ghost in either
    // case.
    _drag = {.dragObject = &ghost};
    _drag.cameraHold = Room().GetCameraSystem()->canMoveCamera.Hold();
}

// Hides the object, and shows the ghost in its place.
void InputBuildManager::Lift() {
    _drag.hasStartDragging = true;
    _drag.originalDragObject->ClearSelectionEffect();
    _drag.dragObject->object().SetPosition(_drag.originalDragObject->object().position());
    // Dissolve later takes the inactive state as the sign that the object was lifted.
    _drag.originalDragObject->object().SetActive(false);
}

void InputBuildManager::LetGo() {
    // Read before _drag is emptied below, since the answer depends on it.
    const bool isDropped = IsInAlertZone();
    const bool hasMoved = _drag.hasStartDragging || !_drag.originalDragObject;
    // An object let go over its own cell is put back without a request. Dropping it into the bag
    // needs no valid cell.
    const bool isPlaced = hasMoved && _drag.validPosition && !_drag.samePosition;
    ShowAlert(BagAlert::NORMAL);
    if (!isDropped && (!isPlaced || !flagMoveObjectOnRelease)) return End(true);
    // Empties _drag before the request, so the next drag is independent of this one. The camera's
    // hold moves along and ends with this method.
    const DragData drag = std::exchange(_drag, {});
    ObjectRoomController& ghost = *drag.dragObject;
    PendingEdit edit{.object = ghost.roomObjectData(),
                     .original = drag.originalDragObject,
                     .ghost = &ghost,
                     .card = drag.card};
    // Only the position is missing: TryWall has already written a turn into the ghost's data,
    // which was copied above.
    edit.object.position = drag.tilePosition;
    const std::string id = edit.object.idInstance;
    if (isDropped) {
        // Hidden, not destroyed: if the server refuses, the original glides back from the ghost's
        // position.
        ghost.object().SetActive(false);
        Room().selectedObject()->CleanObjectSelected();
        const OutputRemoveObject request({id, RowOf(ghost).idItem});
        return _pending.Ask(request, std::move(edit));
    }
    ghost.GetComponent<engine::Outline>()->SetEnabled(false);
    ghost.AddCollider(); // another object may be put onto it
    // Glide no longer moves this ghost, so the rest of the turn is made at once and the rest of
    // the way by a tween.
    ApplyTransforms::ApplyRotation(ghost.object(), edit.object.flip);
    engine::MoveInWorldTo(ghost.object(), drag.position, SecondsDown);
    if (drag.originalDragObject) {
        const OutputMoveObject request({id, edit.object.position, edit.object.flip});
        return _pending.Ask(request, std::move(edit));
    }
    Room().selectedObject()->CleanObjectSelected(); // or taps would paint the former selection
    const OutputAddObject request({edit.object});
    _pending.Ask(request, std::move(edit));
}

void InputBuildManager::End(bool putBack) {
    ShowAlert(BagAlert::NORMAL);
    // With nothing dragged this finds an empty value and does nothing more, so End can be called
    // at any time.
    const DragData ended = std::exchange(_drag, {});
    if (ended.dragObject)
        Dissolve(*ended.dragObject, ended.originalDragObject, ended.card, putBack);
}

// Removes the ghost. With `putBack` the player sees its object return to where it came from.
void InputBuildManager::Dissolve(ObjectRoomController& ghost, ObjectRoomController* original,
                                 Vec2 card, bool putBack) {
    // FlyBack destroys the ghost itself when it arrives.
    if (!original && putBack) return FlyBack(ghost, card);
    // True only after Lift. A press that never became a drag leaves the original as it was, and
    // just the ghost goes.
    if (original && !original->object().activeSelf()) {
        original->object().SetActive(true);
        if (putBack) GlideBack(*original, ghost.object().position());
    }
    ghost.object().Destroy();
}

// Moves the object back to its place in the room, even if the server changes that place meanwhile.
void InputBuildManager::GlideBack(ObjectRoomController& controller, const Vec3& from) {
    engine::SceneObject& object = controller.object();
    object.SetPosition(from);
    // The tween runs from 0 to 1 after this method has returned, which is why the starting point
    // is captured by value.
    engine::TweenValue(
        object, [] { return 0.0f; },
        [&controller, from](float part) {
            const Vec3 home = Matrix::GetVector3FromTile(controller.roomObjectData().position);
            controller.object().SetPosition(glm::mix(from, home, part));
        },
        1.0f, SecondsBack);
}

// Moves the ghost back to the bag, in front of everything in the room, until it vanishes behind the
// bag's edge.
void InputBuildManager::FlyBack(ObjectRoomController& ghost, Vec2 card) {
    engine::SceneObject& object = ghost.object();
    // A refused ghost may still be sinking into its cell, and LetGo has given it a collider that
    // must not catch rays on the way.
    engine::KillTweens(object);
    ghost.HideSelfCollider();
    ghost.ApplyCurrentMaterial();
    ghost.GetComponent<engine::Outline>()->SetEnabled(false);
    const engine::Ray ray = Room().GetActiveCamera()->ScreenRay(card);
    constexpr float Nearer = 0.4f, Smaller = 0.4f;
    // At 0.4 of the distance, a scale of 0.4 would look unchanged; the further 0.4 makes it look
    // smaller. From 10 units away it flies to 4, with a scale of 0.16.
    const float distance = glm::distance(ray.origin, object.position()) * Nearer;
    const Vec3 target = ray.origin + ray.direction * distance;
    engine::ScaleTo(object, Vec3(Nearer * Smaller), SecondsToBag).SetEase(engine::Ease::InQuad);
    engine::MoveInWorldTo(object, target, SecondsToBag)
        .SetEase(engine::Ease::InQuad)
        .OnComplete({&object, &engine::SceneObject::Destroy});
}

void InputBuildManager::ResetIfDraggingToDefault() {
    End(true);
}

void InputBuildManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const bool isDone = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    const auto edit = _pending.TakeAnswered(trama);
    // Also true when the answer belongs to no edit of this player.
    _selectsAdded = !edit || !edit->isLeft;
    if (edit) {
        if (edit->ghost) Dissolve(*edit->ghost, edit->original, edit->card, !isDone);
        return;
    }
    // Ends the drag if the dragged object has just been added or removed, by a late answer or by
    // somebody else.
    const bool hasMoved = trama.As<IncomingMoveObject>() || trama.As<IncomingRotateObject>();
    if (isDone && !hasMoved && _drag.dragObject &&
        _drag.dragObject->roomObjectData().idInstance == PendingEdits::ObjectOf(trama)) {
        // Does not put back: an added object stands in the room now, so its ghost must not fly to
        // the bag.
        End(false);
    }
}

// --- Where it may stand ---

void InputBuildManager::FindPlace(const Vec2& aim) {
    _drag.validPosition = _drag.samePosition = false;
    const engine::Ray ray = Room().GetActiveCamera()->ScreenRay(aim);
    // The distance along the ray to the plane: from a height of 10.61 with a slope of -0.5 it is
    // -10 / -0.5 = 20. A ray that points away from the plane gives a negative value. The result
    // serves only while the ray hits no object.
    const float way = (HeightOfDragPlane - ray.origin.y) / ray.direction.y;
    _drag.position = way > 0 ? ray.origin + ray.direction * way : Vec3(0);

    Matrix& matrix = *Room().matrix();
    const PendingEdits::Grid grid(_pending, matrix);
    if (_drag.originalDragObject) { // frees its own cells
        const RoomObjectData& stands = _pending.Expected(*_drag.originalDragObject);
        matrix.CleanObjectsCells(stands, stands.GetCurrentTiles());
    }
    const bool hangs = RowOf(*_drag.dragObject).IsWallObject();
    bool isNearest = true;
    // Tries what lies behind as well, until a cell takes the object.
    for (const ObjectRoomController* under : ObjectsUnder(aim)) {
        if (under == _drag.originalDragObject) continue;
        const engine::RayHit& hit = under->rayCastHit;
        // If no cell fits, the ghost stays at the nearest hit and is shown as invalid.
        if (std::exchange(isNearest, false)) _drag.position = hit.point;
        if (hangs) {
            if (TryWall(hit)) return;
            continue;
        }
        Tile cell = Matrix::GetTileFromVector3(hit.point - Matrix::VECTOR_ADJUST_Z);
        // One level up, to stand on what was hit.
        ++cell.gridz;
        if (TryCell(cell, _drag.dragObject->roomObjectData().flip)) return;
    }
}

// Tries to hang the object where the ray has hit, and turns it if it fits only the other way.
bool InputBuildManager::TryWall(const engine::RayHit& hit) {
    const Tile cell = Matrix::GetTileFromVector3(hit.point);
    // A reference into the ghost's data, so a turn lasts for the rest of the drag and goes into
    // the request.
    FlipTypes& flip = _drag.dragObject->roomObjectData().flip;
    if (TryCell(cell, flip)) return true;
    const FlipTypes other = flip == FlipTypes::G0 ? FlipTypes::G90 : FlipTypes::G0;
    const bool fits = TryCell(cell, other);
    if (fits) {
        flip = other;
    } else if (_drag.originalDragObject) {
        // Fits neither way: an earlier turn is undone, so the ghost again hangs as its original
        // does.
        flip = _pending.Expected(*_drag.originalDragObject).flip;
    }
    return fits;
}

bool InputBuildManager::TryCell(const Tile& cell, FlipTypes flip) {
    const Matrix& matrix = *Room().matrix();
    if (!matrix.CheckValidPosition(cell)) return false;
    if (const ObjectRoomController* object = _drag.originalDragObject) {
        const RoomObjectData& stands = _pending.Expected(*object);
        // Every try sets this anew. It can't stay true after a failed one, because a match skips
        // the matrix test below.
        _drag.samePosition = cell.EqualTo(stands.position) && flip == stands.flip;
    }
    const auto footprint = _drag.dragObject->roomObjectData().GetCurrentTiles();
    // The object's own place is accepted without asking the matrix.
    if (!_drag.samePosition && !matrix.CanPutObjectInMatrix(cell, flip, footprint)) return false;
    _drag.validPosition = true;
    _drag.tilePosition = cell;
    _drag.position = Matrix::GetVector3FromTile(cell);
    return true;
}

// --- What the player sees ---

void InputBuildManager::Glide() {
    // Before Lift the original is still visible, and the ghost must wait.
    if (!_drag.dragObject || (_drag.originalDragObject && !_drag.hasStartDragging)) return;
    engine::SceneObject& ghost = _drag.dragObject->object();
    // Makes the speed independent of the frame rate. At 60 frames per second a step covers 1 -
    // exp(-0.67), about 49% of the remaining way; at 30 it covers about 74%, as much as two of the
    // shorter steps.
    const float part = 1 - std::exp(-GhostSpeed * world().deltaTime());
    const engine::Quat before = ghost.rotation();
    // Turns the ghost fully just to read the goal; the next line sets the rotation between the
    // two.
    ApplyTransforms::ApplyRotation(ghost, _drag.dragObject->roomObjectData().flip);
    ghost.SetRotation(glm::slerp(before, ghost.rotation(), part));
    const bool hangs = RowOf(*_drag.dragObject).IsWallObject();
    const Vec3 held = _drag.position + Vec3(0, hangs ? 0 : LiftOfGhost, 0);
    ghost.SetPosition(glm::mix(ghost.position(), held, part));
}

void InputBuildManager::ShowValid(bool valid) {
    // Called in each frame of a drag, so the material is changed only when the answer changes.
    if (_drag.looksValid == valid) return;
    _drag.looksValid = valid;
    if (valid) {
        _drag.dragObject->ApplyCurrentMaterial();
    } else {
        _drag.dragObject->ApplyInvalidMaterial();
    }
    _drag.dragObject->GetComponent<engine::Outline>()->color = valid ? colorValid : colorInvalid;
}

bool InputBuildManager::IsInAlertZone() const {
    // Without an original the object comes from the bag and can't be removed from the room.
    return flagRemoveObject && _drag.originalDragObject && _drag.hasStartDragging &&
           removeObjectZone && removeObjectZone->object().isActive() &&
           _pointer.y < removeObjectZone->ScreenPosition().y;
}

void InputBuildManager::ShowAlert(BagAlert alert) {
    // Stores the new state and tells listeners only about a change.
    if (std::exchange(_bagAlert, alert) != alert) OnBagAlert.Invoke(alert);
}

void InputBuildManager::ShowClick() {
    if (!clickImage) return;
    engine::SceneObject& ring = clickImage->object();
    // A quick second tap starts the ring afresh; the old tweens would go on changing its size and
    // opacity.
    engine::KillTweens(ring);
    ring.SetActive(true);
    ring.SetLocalScale(Vec3(0));
    ring.GetComponent<engine::RectTransform>()->SetAnchoredPosition(
        ring.parent()->GetComponent<engine::RectTransform>()->FromScreen(_pointer));
    engine::Picture& picture = *clickImage;
    picture.SetOpacity(1);
    constexpr float Seconds = 0.5f;
    // The ring grows from nothing to half size while it fades out in the same time.
    engine::ScaleTo(ring, Vec3(0.5f), Seconds);
    engine::TweenValue(
        ring, [&] { return picture.opacity(); },
        [&](float opacity) { picture.SetOpacity(opacity); }, 0.0f, Seconds);
}
