#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/Tile.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

#include <string>

class CameraSystem;
class Matrix;
class ObjectBagItem;
class ObjectRoomController;
class ObjectsRoomManager;
class SelectedObjectManager;

namespace engine {
class Camera;
class Picture;
class RectTransform;
} // namespace engine

// What the bag shows behind its cards: that an object dropped there is removed, or that it will be.
NAMED_ENUM(BagAlert, NORMAL, WHEN_DRAG, WHEN_REMOVE);

// The finger while the room is edited: a press selects an object, and one that stands free follows
// the finger as a ghost that snaps to the cells where it fits; where it fits nowhere it shows so.
// Letting go asks the server; the room itself changes with its answer.
class InputBuildManager : public engine::Component, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;

    // CurrentRoom::SetBuildMode switches it, with all that belongs to editing.
    void SetEnable(bool enable);

    // A card is pulled out of the bag: from now on its object follows the finger.
    // `scaleFactor` is how many pixels a unit of the bag's canvas has.
    void StartDraggingBagObject(const ObjectBagItem& objBag, float scaleFactor);
    void ResetIfDraggingToDefault(); // as if nothing had been dragged
    bool IsInAlertZone() const;      // letting go now removes the object

    engine::Event<BagAlert> OnBagAlert;

    // --- Guided steps hold the player back ---
    bool flagMoveObject = true;          // pressing selects and drags
    bool flagRemoveObject = true;        // objects can be dropped into the bag
    bool flagMoveObjectOnRelease = true; // off: what is let go returns to where it was
    std::string forceMoveIdInstance;     // only this object can be dragged; empty: all

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    engine::Ref<engine::RectTransform> removeObjectZone; // what lies below its middle removes
    engine::Ref<engine::Picture> clickImage;             // the ring under a tap
    bool flagBuildMode = false;
};
