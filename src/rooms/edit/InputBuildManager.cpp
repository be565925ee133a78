#include "rooms/edit/InputBuildManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/bags/BagItems.h"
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
constexpr float SecondsBack = 0.15f;
constexpr float LiftOfGhost = 0.08f;
constexpr float GhostSpeed = 40; // the part of its way that it makes in a second, about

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

bool CarriesAnother(const ObjectRoomController& object) {
    const RoomObjectData& data = object.roomObjectData();
    return Room().matrix()->HasObjectAnotherObjectAbove(
        data.position, *data.objCat, data.flip, data.idInstance, [](const std::string& id) {
            const ObjectRoomController* above = Room().objectsRoomManager()->GetObject(id);
            return !above || RowOf(*above).isRemovable;
        });
}

} // namespace

// After the camera, which has to see the press before it is stopped.
InputBuildManager::InputBuildManager() {
    SetOrder(1);
}

void InputBuildManager::Fields(engine::FieldList& f) {
    f.Optional("removeObjectZone", removeObjectZone).Optional("clickImage", clickImage);
    f("colorValid", colorValid)("colorInvalid", colorInvalid);
}

// Before the room's manager does, so that it finds no ghost when it applies the same answer.
void InputBuildManager::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(this, {IncomingMoveObject::Id, IncomingRotateObject::Id,
                                               IncomingAddObject::Id, IncomingRemoveObject::Id});
    if (clickImage) clickImage->object().SetActive(false);
}

void InputBuildManager::SetEnable(bool enable) {
    flagBuildMode = enable;
    _finger.reset();
    if (!enable && !_drag.finishDrag) ResetIfDraggingToDefault();
}

// --- The finger ---

void InputBuildManager::OnUpdate() {
    const CurrentRoom* room = CurrentRoom::Instance();
    if (!room || !room->isReady) return;
    if (flagBuildMode && !_drag.finishDrag) HandleFinger();
    Glide();
}

void InputBuildManager::HandleFinger() {
    for (const Touch& touch : world().System<engine::Input>().touches()) {
        const bool isOurs = _finger == touch.id;
        if (touch.phase == Touch::Phase::Began && !_finger) {
            _finger = touch.id;
            _pointer = _pressed = touch.position;
            if (!world().System<engine::Interface>().IsOver(_pointer)) Press();
        } else if (touch.phase == Touch::Phase::Began && !_drag.hasStartDragging &&
                   _drag.originalDragObject) {
            End(true); // two fingers zoom
        } else if (isOurs) {
            _pointer = touch.position;
            if (touch.phase >= Touch::Phase::Ended) {
                _finger.reset();
                if (touch.phase == Touch::Phase::Cancelled) return ResetIfDraggingToDefault();
                return Release();
            }
        }
    }
    if (!_finger) return;
    _hasMovedView |= Room().GetCameraSystem()->HasDragScene();
    if (_drag.dragObject) Drag();
}

void InputBuildManager::Press() {
    End(true);
    _hasMovedView = false;
    const auto objects = ObjectsUnder(_pointer);
    if (objects.empty() || !flagMoveObject) {
        _amountClickFloorType = 0;
        return;
    }
    ObjectRoomController& object = *objects.front();
    SelectedObjectManager& selection = *Room().selectedObject();
    const bool isFloorAgain = selection.GetObjectSelected() == &object && RowOf(object).IsFloor();
    _amountClickFloorType = isFloorAgain ? _amountClickFloorType + 1 : 0;
    selection.SetObjectSelected(object);
    ShowClick();
    const std::string& id = object.roomObjectData().idInstance;
    if (!RowOf(object).isRemovable || CarriesAnother(object)) return;
    if (!forceMoveIdInstance.empty() && forceMoveIdInstance != id) return;
    StartDrag(object, object.rayCastHit.point);
}

void InputBuildManager::Drag() {
    FindPlace(_pointer - _drag.deltaPosition);
    if (_drag.originalDragObject && !_drag.hasStartDragging) {
        if (_drag.samePosition || IsOnlyTap()) return;
        Lift();
    }
    const bool isDropped = IsInAlertZone();
    ShowAlert(isDropped                ? BagAlert::WHEN_REMOVE
              : _drag.hasStartDragging ? BagAlert::WHEN_DRAG
                                       : BagAlert::NORMAL);
    ShowValid(_drag.validPosition && !isDropped);
}

// Where the object's foot is hidden, its point of the screen belongs to what stands before it: a
// tap must not send it there.
bool InputBuildManager::IsOnlyTap() const {
    const float tremble = world().System<engine::Screen>().size().y / 36;
    return glm::distance(_pointer, _pressed) < tremble;
}

void InputBuildManager::Release() {
    if (!_drag.dragObject) return CountClickOnFloor();
    Drag();
    LetGo();
}

// Three taps on the floor, without moving the view, are somebody who wants to walk there.
void InputBuildManager::CountClickOnFloor() {
    if (_hasMovedView) _amountClickFloorType = 0;
    if (_amountClickFloorType < 2) return;
    _amountClickFloorType = 0;
    UI_MsgPanelManager::SetCloseButtonType(Qelm_Language::GetTextByKey("msg.label.closeBagToWalk"),
                                           UI_MsgPanelManager::AnchorPanel::UPPER_LEFT, false, {});
    UI_SystemManager::Instance().ShowMessage();
}

// --- The ghost ---

void InputBuildManager::StartDrag(ObjectRoomController& object, const Vec3& pressed) {
    const RoomObjectData& data = object.roomObjectData();
    auto* ghost = ObjectRoomController::GetNewObjectRoomController(data.Duplicate(), true);
    if (!ghost) return;
    // What hangs on a wall is aimed at the wall, not at the cell before it.
    Vec3 anchor = object.object().position();
    if (RowOf(object).IsWallObject()) {
        if (data.flip == FlipTypes::G90)
            anchor += Matrix::VECTOR_ADJUST_X + Matrix::VECTOR_ADJUST_Z;
        if (data.flip == FlipTypes::G0) anchor += Matrix::VECTOR_ADJUST_Z - Matrix::VECTOR_ADJUST_Y;
    }
    const engine::Camera& camera = *Room().GetActiveCamera();
    Begin(*ghost);
    _drag.originalDragObject = &object;
    _drag.deltaPosition = Vec2(camera.WorldToScreen(pressed) - camera.WorldToScreen(anchor));
    Room().matrix()->CleanObjectsCells(data, data.GetCurrentTiles());
}

void InputBuildManager::StartDraggingBagObject(const ObjectBagItem& objBag, float scaleFactor) {
    End(true);
    RoomObjectData data = RoomObjectData::OfNewObject(*objBag.objCat, objBag.materialInstance);
    data.idInstance = objBag.idInstance();
    data.timeStamp = objBag.timeStamp();
    auto* ghost = ObjectRoomController::GetNewObjectRoomController(std::move(data), true);
    if (!ghost) return;
    Begin(*ghost);
    _drag.deltaPosition = {0, -BagGhostAboveFinger * scaleFactor};
    const auto& touches = world().System<engine::Input>().touches();
    if (!_finger && !touches.empty()) _finger = touches.front().id;
    _pointer = world().System<engine::Input>().pointer();
    Drag();
    ghost->object().SetPosition(_drag.position);
}

void InputBuildManager::Begin(ObjectRoomController& ghost) {
    ghost.HideSelfCollider();
    ghost.object().AddComponent<engine::Outline>();
    ApplyTransforms::ApplyRotation(ghost.object(), ghost.roomObjectData().flip);
    _drag = {.dragObject = &ghost};
    _drag.cameraHold = Room().GetCameraSystem()->canMoveCamera.Hold();
}

// From now on the ghost stands for the object.
void InputBuildManager::Lift() {
    _drag.hasStartDragging = true;
    _drag.originalDragObject->ClearSelectionEffect();
    _drag.dragObject->object().SetPosition(_drag.originalDragObject->object().position());
    _drag.originalDragObject->object().SetActive(false);
}

void InputBuildManager::LetGo() {
    const bool isDropped = IsInAlertZone();
    const bool hasMoved = _drag.hasStartDragging || !_drag.originalDragObject;
    const bool isPlaced = hasMoved && _drag.validPosition && !_drag.samePosition;
    ShowAlert(BagAlert::NORMAL);
    if (!isDropped && (!isPlaced || !flagMoveObjectOnRelease)) return End(true);
    _drag.cameraHold.reset();
    _drag.finishDrag = true;
    // The answer may come before the call returns.
    RoomObjectData data = _drag.dragObject->roomObjectData();
    auto& server = Qelm_Multiuser::Instance();
    if (isDropped) {
        _drag.dragObject->object().SetActive(false);
        Room().selectedObject()->CleanObjectSelected();
        server.Send(OutputRemoveObject({data.idInstance, data.objCat->idItem}));
    } else if (_drag.originalDragObject) {
        server.Send(OutputMoveObject({data.idInstance, _drag.tilePosition, data.flip}));
    } else {
        data.position = _drag.tilePosition;
        server.Send(OutputAddObject({std::move(data)}));
    }
}

// Of what has come to nothing the player sees where it goes.
void InputBuildManager::End(bool putBack) {
    const DragData ended = std::exchange(_drag, {});
    if (!ended.dragObject) return;
    engine::SceneObject& ghost = ended.dragObject->object();
    if (ended.originalDragObject) {
        ended.originalDragObject->object().SetActive(true);
        if (putBack) PutBack(*ended.originalDragObject);
        if (putBack && ended.hasStartDragging)
            GlideBack(*ended.originalDragObject, ghost.position());
    } else if (putBack) {
        engine::ScaleTo(ghost, Vec3(0), SecondsBack)
            .OnComplete({&ghost, &engine::SceneObject::Destroy});
        return;
    }
    ghost.Destroy();
}

void InputBuildManager::PutBack(ObjectRoomController& object) {
    const RoomObjectData& data = object.roomObjectData();
    Room().objectsRoomManager()->MoveRotateObject(data.idInstance, data.position, data.flip,
                                                  TYPE_OBJECT_OPERATIONS::NONE);
}

// It ends where the object belongs, also when that has changed on the way.
void InputBuildManager::GlideBack(ObjectRoomController& controller, const Vec3& from) {
    engine::SceneObject& object = controller.object();
    object.SetPosition(from);
    engine::TweenValue(
        object, [] { return 0.0f; },
        [&controller, from](float part) {
            const Vec3 home = Matrix::GetVector3FromTile(controller.roomObjectData().position);
            controller.object().SetPosition(glm::mix(from, home, part));
        },
        1.0f, SecondsBack);
}

void InputBuildManager::ResetIfDraggingToDefault() {
    End(true);
    ShowAlert(BagAlert::NORMAL);
}

// A new object's answer does not tell for whom it is: any ends the drag.
void InputBuildManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (!_drag.dragObject) return;
    const bool isDone = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    const std::string& id = _drag.dragObject->roomObjectData().idInstance;
    if (trama.As<IncomingAddObject>()) return End(!isDone || _drag.originalDragObject);
    const ObjectPlace* place = trama.As<IncomingMoveObject>();
    if (!place) place = trama.As<IncomingRotateObject>();
    const auto* removed = trama.As<IncomingRemoveObject>();
    if ((place && place->idInstance == id) || (removed && removed->idInstance == id)) End(!isDone);
}

// --- Where it may stand ---

void InputBuildManager::FindPlace(const Vec2& aim) {
    _drag.validPosition = _drag.samePosition = false;
    const engine::Ray ray = Room().GetActiveCamera()->ScreenRay(aim);
    const float way = (HeightOfDragPlane - ray.origin.y) / ray.direction.y;
    _drag.position = way > 0 ? ray.origin + ray.direction * way : Vec3(0);

    const bool hangs = RowOf(*_drag.dragObject).IsWallObject();
    bool isNearest = true;
    for (const ObjectRoomController* under : ObjectsUnder(aim)) {
        if (under == _drag.originalDragObject) continue;
        const engine::RayHit& hit = under->rayCastHit;
        if (std::exchange(isNearest, false)) _drag.position = hit.point;
        if (hangs) {
            if (TryWall(hit)) return;
            continue;
        }
        Tile cell = Matrix::GetTileFromVector3(hit.point - Matrix::VECTOR_ADJUST_Z);
        ++cell.gridz;
        if (TryCell(cell, _drag.dragObject->roomObjectData().flip)) return;
    }
}

// It turns by itself to face away from the wall.
bool InputBuildManager::TryWall(const engine::RayHit& hit) {
    const Tile cell = Matrix::GetTileFromVector3(hit.point);
    FlipTypes& flip = _drag.dragObject->roomObjectData().flip;
    if (TryCell(cell, flip)) return true;
    const FlipTypes other = flip == FlipTypes::G0 ? FlipTypes::G90 : FlipTypes::G0;
    const bool fits = TryCell(cell, other);
    if (fits) {
        flip = other;
    } else if (_drag.originalDragObject) {
        flip = _drag.originalDragObject->roomObjectData().flip;
    }
    return fits;
}

bool InputBuildManager::TryCell(const Tile& cell, FlipTypes flip) {
    const Matrix& matrix = *Room().matrix();
    if (!matrix.CheckValidPosition(cell)) return false;
    if (const ObjectRoomController* object = _drag.originalDragObject) {
        const RoomObjectData& data = object->roomObjectData();
        _drag.samePosition = cell.EqualTo(data.position) && flip == data.flip;
    }
    const auto footprint = _drag.dragObject->roomObjectData().GetCurrentTiles();
    if (!_drag.samePosition && !matrix.CanPutObjectInMatrix(cell, flip, footprint)) return false;
    _drag.validPosition = true;
    _drag.tilePosition = cell;
    _drag.position = Matrix::GetVector3FromTile(cell);
    return true;
}

// --- What the player sees ---

void InputBuildManager::Glide() {
    if (!_drag.dragObject || (_drag.originalDragObject && !_drag.hasStartDragging)) return;
    engine::SceneObject& ghost = _drag.dragObject->object();
    const float part = 1 - std::exp(-GhostSpeed * world().deltaTime());
    const engine::Quat before = ghost.rotation();
    ApplyTransforms::ApplyRotation(ghost, _drag.dragObject->roomObjectData().flip);
    ghost.SetRotation(glm::slerp(before, ghost.rotation(), part));
    const bool isHeld = !_drag.finishDrag && !RowOf(*_drag.dragObject).IsWallObject();
    const Vec3 held = _drag.position + Vec3(0, isHeld ? LiftOfGhost : 0, 0);
    ghost.SetPosition(glm::mix(ghost.position(), held, part));
}

void InputBuildManager::ShowValid(bool valid) {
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
    return flagRemoveObject && _drag.originalDragObject && _drag.hasStartDragging &&
           !_drag.finishDrag && removeObjectZone && removeObjectZone->object().isActive() &&
           _pointer.y < removeObjectZone->ScreenPosition().y;
}

void InputBuildManager::ShowAlert(BagAlert alert) {
    if (std::exchange(_bagAlert, alert) != alert) OnBagAlert.Invoke(alert);
}

void InputBuildManager::ShowClick() {
    if (!clickImage) return;
    engine::SceneObject& ring = clickImage->object();
    engine::KillTweens(ring);
    ring.SetActive(true);
    ring.SetLocalScale(Vec3(0));
    ring.GetComponent<engine::RectTransform>()->SetAnchoredPosition(
        ring.parent()->GetComponent<engine::RectTransform>()->FromScreen(_pointer));
    engine::Picture& picture = *clickImage;
    picture.SetOpacity(1);
    constexpr float Seconds = 0.5f;
    engine::ScaleTo(ring, Vec3(0.5f), Seconds);
    engine::TweenValue(
        ring, [&] { return picture.opacity(); },
        [&](float opacity) { picture.SetOpacity(opacity); }, 0.0f, Seconds);
}
