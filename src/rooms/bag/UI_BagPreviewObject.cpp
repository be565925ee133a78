/*
 * Keeps a preview model in step with the selected object, its looks and the open tab. Selection
 * events set _shown and lead to Refresh, as does a change of tab through SetBagItemType. Refresh
 * decides whether the preview is open: it needs an object, a model and a tab other than COMPONENT.
 * Undo and redo are passed to the SelectedObjectManager with the kind of paint that Paint returns.
 */
#include "rooms/bag/UI_BagPreviewObject.h"

#include "data/GameData.h"
#include "engine/ui/Button.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_BagPreviewObject);

namespace {

// Call this only while there is a current room, as neither pointer is checked.
SelectedObjectManager& Selection() {
    return *CurrentRoom::Instance()->selectedObject();
}

// All walls are shown as one model, and all floors as another, on which every part can be seen.
ObjectCatalogItem& RowToShow(ObjectCatalogItem& row) {
    const char* standIn = row.IsWall() ? "Wall_floor_g_1" : row.IsFloor() ? "Floor_a" : "";
    ObjectCatalogItem* found = GameData::objectCatalog().GetItemByPrefabName(standIn);
    // The shared model must have as many material parts as the row, since the row's looks are
    // applied to it. With 3 parts against 2, the row's own model is used.
    const bool fits = found && found->materialStruct.size() == row.materialStruct.size();
    return fits ? *found : row;
}

} // namespace

void UI_BagPreviewObject::Fields(engine::FieldList& f) {
    PreviewObjectManager::Fields(f);
    f("_btnUndo", _btnUndo)("_btnRedo", _btnRedo)("_arrows", _arrows);
}

void UI_BagPreviewObject::OnCreated() {
    PreviewObjectManager::OnCreated();
    SelectedObjectManager::OnObjectSelected += {this, &UI_BagPreviewObject::OnObjectSelected};
    SelectedObjectManager::OnObjectUnselected += {this, &UI_BagPreviewObject::OnObjectUnselected};
    SelectedObjectManager::OnUpdateLayerSelected +=
        {this, &UI_BagPreviewObject::OnUpdateLayerSelected};
    _btnUndo->Clicked += {this, &UI_BagPreviewObject::OnPressUndo};
    _btnRedo->Clicked += {this, &UI_BagPreviewObject::OnPressRedo};
    // Starts with the buttons hidden; they appear in Refresh once an object is selected.
    OnClose();
}

// --- The object ---

void UI_BagPreviewObject::OnObjectSelected(ObjectRoomController& object) {
    // The model is built only for a different object, and before Refresh, which closes the preview
    // if there is no model.
    if (_shown != &object) {
        _shown = &object;
        UpdatePreviewObject(object);
    }
    Refresh();
}

void UI_BagPreviewObject::OnObjectUnselected() {
    _shown = nullptr;
    Close();
}

void UI_BagPreviewObject::SetBagItemType(ItemType itemType) {
    _itemType = itemType;
    // No refresh if another object has just been selected: OnObjectSelected will show that one.
    if (!_shown || _shown == Selection().GetObjectSelected()) Refresh();
}

void UI_BagPreviewObject::Refresh() {
    const bool isWanted = _shown && _object3DPreview && _itemType != ItemType::COMPONENT;
    if (!isWanted) {
        if (isOpen()) Close();
        return;
    }
    if (!isOpen()) Open();
    const ObjectCatalogItem& row = *_shown->roomObjectData().objCat;
    // Wall objects and objects that can't be removed get no turn button.
    _arrows->SetActive(row.isRemovable && !row.IsWallObject());
    UpdateMaterial();
    UpdateStateUndoRedoButtons();
}

void UI_BagPreviewObject::OnClose() {
    _btnUndo->object().SetActive(false);
    _btnRedo->object().SetActive(false);
    _arrows->SetActive(false);
}

void UI_BagPreviewObject::UpdatePreviewObject(const ObjectRoomController& object) {
    const RoomObjectData& data = object.roomObjectData();
    _object3DPreview = ObjectRoomController::GetNewObjectRoomController(
        &RowToShow(*data.objCat), data.materialInstance, false);
    if (_object3DPreview) StartPreview(_object3DPreview->object());
}

ItemType UI_BagPreviewObject::Paint() const {
    // Tabs without paint of their own fall back to COLOR, so in the OBJECT tab undo and redo act
    // on colours.
    const bool isPaint = _itemType == ItemType::TEXTURE || _itemType == ItemType::STICKER;
    return isPaint ? _itemType : ItemType::COLOR;
}

void UI_BagPreviewObject::UpdateMaterial() {
    // The order matters: the real looks first, then the pale material over all parts, then the
    // chosen parts made visible again. Run last, ApplyInvalidMaterial would cover the chosen parts
    // too.
    _object3DPreview->ApplyMaterial(Selection().looks());
    _object3DPreview->ApplyInvalidMaterial();
    for (const auto& layer : Selection().GetLayersSelected(Paint())) {
        _object3DPreview->ApplyValidMaterialToPart(layer.layerId);
    }
}

// --- Undo and redo ---

static void Show(engine::Button& button, int state) {
    button.object().SetActive(state != 0);
    button.SetInteractable(state == 1);
}

void UI_BagPreviewObject::UpdateStateUndoRedoButtons() {
    if (!flagUndoRedoActive) return;
    const ObjectRoomHistory& history = _shown->objectRoomHistory();
    Show(*_btnUndo, history.CanShowUndoButton());
    Show(*_btnRedo, history.CanShowRedoButton());
}

void UI_BagPreviewObject::OnPressUndo() {
    Selection().Undo(Paint());
}

void UI_BagPreviewObject::OnPressRedo() {
    Selection().Redo(Paint());
}
