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

// What the bag shows behind its cards: that objects can be dropped there, or that this one is about
// to be removed.
NAMED_ENUM(BagAlert, NORMAL, WHEN_DRAG, WHEN_REMOVE);

// The finger while the room is edited. A press selects an object. One that stands free follows the
// finger as a ghost, which snaps to the cells where it fits and shows where it does not. Letting go
// asks the server. The room itself changes with its answer, until which the ghost stands there; the
// finger is free at once.
class InputBuildManager : public engine::Component, public IReceiveTrama {
public:
    InputBuildManager();
    void Fields(engine::FieldList& f) override;

    void SetEnable(bool enable); // CurrentRoom::SetBuildMode does all that belongs to editing
    bool IsEnabled() const { return flagBuildMode; }

    // A card is pulled out of the bag: its object follows that finger from now on.
    // `scaleFactor`: how many pixels a unit of the bag's canvas has.
    void StartDraggingBagObject(const ObjectBagItem& objBag, float scaleFactor,
                                const engine::Touch& finger);
    static constexpr float BagGhostAboveFinger = 50; // canvas units: how far it is above the finger
    void ResetIfDraggingToDefault();                 // as if nothing had been dragged
    bool IsInAlertZone() const;                      // letting go now removes the object
    bool IsDragging() const { return bool(_drag.dragObject); } // something follows the finger
    bool CarriesAnother(const ObjectRoomController& object);   // so it has to stay as it is

    PendingEdits& pendingEdits() { return _pending; }
    // While an answer is delivered that adds an object: the player has touched nothing else since
    // he let go of it.
    bool selectsAdded() const { return _selectsAdded; }

    engine::Event<BagAlert> OnBagAlert;

    // --- Guided steps hold the player back ---
    bool flagMoveObject = true;          // a press selects
    bool flagRemoveObject = true;        // objects can be dropped into the bag
    bool flagMoveObjectOnRelease = true; // otherwise what is let go returns to where it was
    std::string forceMoveIdInstance;     // only this object can be dragged; empty: all

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;
    void OnUpdate() override;

private:
    struct DragData {
        engine::Ref<ObjectRoomController> dragObject;         // the ghost; null: nothing is dragged
        engine::Ref<ObjectRoomController> originalDragObject; // null: it comes out of the bag
        engine::Vec2 card{0};           // where on the screen it has come out of the bag
        engine::Vec2 deltaPosition{0};  // from the point that chooses the cell to the finger
        engine::Vec3 position{0};       // where the ghost is on its way to
        Tile tilePosition;              // the cell that has been chosen
        bool validPosition = false;     // there is one
        bool samePosition = false;      // it is where the object stands already
        bool hasStartDragging = false;  // it has left that cell
        std::optional<bool> looksValid; // nothing: not yet shown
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

    engine::Ref<engine::RectTransform> removeObjectZone; // what is dropped below its pivot goes
    engine::Ref<engine::Picture> clickImage;             // the ring under a tap
    engine::Color colorValid, colorInvalid;              // of the line around the ghost

    bool flagBuildMode = false;
    DragData _drag;
    PendingEdits _pending;
    bool _selectsAdded = true;
    std::optional<int> _finger;    // that is followed; others count for nothing
    Permission::Holding _viewHold; // while it is on something that can't be taken yet
    engine::Vec2 _pointer{0}, _pressed{0};
    BagAlert _bagAlert = BagAlert::NORMAL;

    int _amountClickFloorType = 0; // on the floor, when it was selected already
    bool _hasMovedView = false;    // since the press
};
