#pragma once

#include "Scripts/Qelm_Framework/PreviewObjectManager.h"
#include "data/ItemType.h"

class ObjectRoomController;

namespace engine {
class Button;
}

// A preview of the selected object, with buttons to undo, redo and turn. Only the parts that are
// chosen for painting show their look; the others are pale.
class UI_BagPreviewObject : public PreviewObjectManager {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_PREVIEW_OBJECT; }

    void SetBagItemType(ItemType itemType); // the type of the open tab

    static inline bool flagUndoRedoActive = true; // false: the two buttons stay as they are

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
    ItemType Paint() const; // the open tab's kind of paint, or else COLOR
    void UpdatePreviewObject(const ObjectRoomController& object);
    void UpdateMaterial();
    void UpdateStateUndoRedoButtons();

    engine::Ref<engine::Button> _btnUndo, _btnRedo;
    engine::Ref<engine::SceneObject> _arrows; // the button that turns the object

    engine::Ref<ObjectRoomController> _shown;           // the selected object in the room
    engine::Ref<ObjectRoomController> _object3DPreview; // its model in the preview
    ItemType _itemType = ItemType::OBJECT;
};
