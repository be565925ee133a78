#pragma once

#include "Scripts/Qelm_Framework/PreviewObjectManager.h"
#include "data/ItemType.h"

class ObjectRoomController;

namespace engine {
class Button;
}

// The selected object, with everything but the parts that are painted next in grey; and what else
// can be done with it: undo, redo and turning.
class UI_BagPreviewObject : public PreviewObjectManager {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_PREVIEW_OBJECT; }

    void SetBagItemType(ItemType itemType); // of the tab that is shown

    static inline bool flagUndoRedoActive = true; // guided steps may keep the buttons as they are

protected:
    void OnCreated() override;
    void OnClose() override;

private:
    void OnObjectSelected(ObjectRoomController& object);
    void OnObjectUnselected();
    void OnUpdateLayerSelected(ItemType, int) { Refresh(); }
    void OnPressUndo();
    void OnPressRedo();

    void Refresh();
    ItemType Paint() const; // that the tab offers; colours where it offers none
    void UpdatePreviewObject(const ObjectRoomController& object);
    void UpdateMaterial();
    void UpdateStateUndoRedoButtons();

    engine::Ref<engine::Button> _btnUndo, _btnRedo;
    engine::Ref<engine::SceneObject> _arrows; // it can be moved and turned

    engine::Ref<ObjectRoomController> _shown;           // in the room
    engine::Ref<ObjectRoomController> _object3DPreview; // its likeness
    ItemType _itemType = ItemType::OBJECT;
};
