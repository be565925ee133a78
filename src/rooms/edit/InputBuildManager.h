#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/Tile.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "rooms/edit/PendingEdits.h"
#include "rooms/scene/Permission.h"

#include <optional>
#include <string>

class ObjectBagItem;

namespace engine {
class Picture;
class RectTransform;
struct RayHit;
struct Touch;
} // namespace engine

// What the bag shows behind its cards: that objects can be dropped there, or that letting go would
// remove the dragged one.
NAMED_ENUM(BagAlert, NORMAL, WHEN_DRAG, WHEN_REMOVE);

// Handles the finger while the room is edited. A press selects an object. If that can be moved, a
// ghost of it follows the finger, snaps to the cells where it fits and shows where it does not.
// Letting go sends a request. The ghost stays there until the server answers, but the player can
// drag the next object at once.
class InputBuildManager : public engine::Component, public IReceiveTrama {
public:
    InputBuildManager();
    void Fields(engine::FieldList& f) override;

    void SetEnable(bool enable); // called by CurrentRoom::SetBuildMode: use that
    bool IsEnabled() const { return flagBuildMode; }

    // Starts dragging a bag object whose card `finger` has pulled out of the bag.
    // `scaleFactor`: pixels per unit of the bag's canvas.
    void StartDraggingBagObject(const ObjectBagItem& objBag, float scaleFactor,
                                const engine::Touch& finger);
    static constexpr float BagGhostAboveFinger = 50; // in canvas units
    void ResetIfDraggingToDefault();                 // cancels the drag, and puts the object back
    bool IsInAlertZone() const;                      // letting go now removes the object
    bool IsDragging() const { return bool(_drag.dragObject); } // something follows the finger
    bool CarriesAnother(const ObjectRoomController& object);   // true: it can't be moved or turned

    PendingEdits& pendingEdits() { return _pending; }
    // Whether the object that the server has just added may be selected. False if the player has
    // touched something else since he let go of it.
    bool selectsAdded() const { return _selectsAdded; }

    engine::Event<BagAlert> OnBagAlert;

    // --- Guided steps hold the player back ---
    bool flagMoveObject = true;          // false: a press selects nothing
    bool flagRemoveObject = true;        // objects can be dropped into the bag
    bool flagMoveObjectOnRelease = true; // false: an object that is let go returns
    std::string forceMoveIdInstance;     // only this object can be dragged; empty: all

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;
    void OnUpdate() override;

private:
    struct DragData {
        engine::Ref<ObjectRoomController> dragObject;         // the ghost; null: nothing is dragged
        engine::Ref<ObjectRoomController> originalDragObject; // null: it comes out of the bag
        engine::Vec2 card{0};           // the screen point where it was pulled out of the bag
        engine::Vec2 deltaPosition{0};  // offset from the point that chooses the cell to the finger
        engine::Vec3 position{0};       // the position that the ghost is moving to
        Tile tilePosition;              // the cell that has been chosen
        bool validPosition = false;     // whether there is such a cell
        bool samePosition = false;      // the object is in that cell already
        bool hasStartDragging = false;  // the object has left its place
        std::optional<bool> looksValid; // nullopt: shown neither as valid nor as invalid yet
        Permission::Holding cameraHold;
    };

    void HandleFinger();
    void LiftFinger();
    void Press();
    void Drag();
    bool IsOnlyTap() const;
    void Release();

    void StartDrag(ObjectRoomController& object, const engine::Vec3& pressed);
    void Begin(ObjectRoomController& ghost);
    void Lift();
    void LetGo();
    void End(bool putBack);
    static void Dissolve(ObjectRoomController& ghost, ObjectRoomController* original,
                         engine::Vec2 card, bool putBack);
    static void GlideBack(ObjectRoomController& object, const engine::Vec3& from);
    static void FlyBack(ObjectRoomController& ghost, engine::Vec2 card);

    void FindPlace(const engine::Vec2& aim);
    bool TryWall(const engine::RayHit& hit);
    bool TryCell(const Tile& cell, FlipTypes flip);
    void Glide();
    void ShowValid(bool valid);
    void ShowAlert(BagAlert alert);
    void ShowClick();
    void CountClickOnFloor();

    // An object that is dropped below its pivot is removed.
    engine::Ref<engine::RectTransform> removeObjectZone;
    engine::Ref<engine::Picture> clickImage; // the ring under a tap
    engine::Color colorValid, colorInvalid;  // the colours of the ghost's outline

    bool flagBuildMode = false;
    DragData _drag;
    PendingEdits _pending;
    bool _selectsAdded = true;
    std::optional<int> _finger;    // the finger that is followed; others are ignored
    Permission::Holding _viewHold; // set while the finger is on a ghost that can't be dragged yet
    engine::Vec2 _pointer{0}, _pressed{0};
    BagAlert _bagAlert = BagAlert::NORMAL;

    int _amountClickFloorType = 0; // taps on a floor that was selected already
    bool _hasMovedView = false;    // the view has been moved since the press
};
