/*
 * Draws one button for each editable layer of the selected object and passes taps on to the
 * SelectedObjectManager. Button i stands for entry i of listEditableLayers, both when drawing and
 * when tapped, so a hidden layer leaves a gap and the later ones don't move up. A tap changes the
 * selection first and then redraws all buttons through UpdateSelectedObject. Apart from the kind
 * of paint, the panel keeps no state of its own: layers and looks are read again on each update.
 */
#include "rooms/bag/UI_BagPanelLayerManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Shape.h"
#include "rooms/edit/SelectedObjectManager.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_BagPanelLayerManager);
ENGINE_COMPONENT(UI_BagPanelLayerIconController);

static constexpr engine::Color UnderSticker{0.8f, 0.8f, 0.8f, 1};

void UI_BagPanelLayerManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_listLayerIconController", _listLayerIconController);
    f("_layerButtonsContainer", _layerButtonsContainer)("_textDescription", _textDescription);
}

void UI_BagPanelLayerManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    for (int i = 0; i < static_cast<int>(_listLayerIconController.size()); ++i) {
        // i is captured by value, so each button keeps its own index after the loop has moved on.
        _listLayerIconController[i]->button().Pressed += {this, [this, i] { OnLayerMouseDown(i); }};
    }
}

void UI_BagPanelLayerManager::Open(ItemType itemType) {
    // Stored before the panel opens and updates, because UpdateSelectedObject hands it to each
    // icon.
    _itemType = itemType;
    Open();
    UpdateSelectedObject();
}

void UI_BagPanelLayerManager::UpdateSelectedObject() {
    SelectedObjectManager* selection =
        CurrentRoom::Instance() ? CurrentRoom::Instance()->selectedObject() : nullptr;
    const ObjectRoomController* object = selection ? selection->GetObjectSelected() : nullptr;
    // Buttons and hint text exclude each other. Having no room counts as having nothing selected.
    _layerButtonsContainer->SetActive(object != nullptr);
    _textDescription->SetActive(object == nullptr);
    if (!object) return;

    const auto& layers = selection->listEditableLayers();
    // Too many layers are only logged. The loop below runs over the buttons, so with 5 layers and
    // 4 buttons the fifth layer gets none.
    if (layers.size() > _listLayerIconController.size()) {
        Qelm_DebugConsole::ErrorLog(
            "UI_BagColorPanelManager:ShowButtons", "Invalid amount Editable colors",
            "idObjCat:" + std::to_string(object->roomObjectData().objCat->idItem));
    }
    for (std::size_t i = 0; i < _listLayerIconController.size(); ++i) {
        UI_BagPanelLayerIconController& icon = *_listLayerIconController[i];
        // The size test has to come first, because a spare button has no layers[i]. With 2 layers
        // and 4 buttons, buttons 2 and 3 are switched off.
        const bool isShown = i < layers.size() && !layers[i].hideUILayer;
        icon.object().SetActive(isShown);
        if (!isShown) continue;
        icon.SetLayerData(layers[i], selection->looks()[layers[i].layerId], _itemType);
    }
}

void UI_BagPanelLayerManager::OnLayerMouseDown(int index) {
    AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
    CurrentRoom::Instance()->selectedObject()->OnMouseDownLayer(_itemType, index);
    // Redraws all buttons, since choosing one part can also change the frame around another.
    UpdateSelectedObject();
}

// --- One part ---

engine::Button& UI_BagPanelLayerIconController::button() const {
    return *GetComponent<engine::Button>();
}

void UI_BagPanelLayerIconController::Fields(engine::FieldList& f) {
    f("_iconIn", _iconIn)("_iconOut", _iconOut);
    f("_load2DObject", _load2DObject);
}

void UI_BagPanelLayerIconController::SetLayerData(const SelectedObjectEditableLayerState& layer,
                                                  const MaterialStructInstance& look,
                                                  ItemType itemType) {
    const auto* color = GameData::colorCatalog().GetItem(look.colorId1);
    const auto* texture = GameData::textureCatalog().GetItem(look.txtId);
    const auto* sticker = GameData::stickerCatalog().GetItem(look.stckId);
    // An unknown colour doesn't stop the update: the shape keeps the colour it had, and a sticker
    // is shown in white.
    if (!color) {
        Qelm_DebugConsole::ErrorLog("UI_BagColorPanelIconController:SetColor", "Invalid idColor",
                                    "idColor:" + std::to_string(look.colorId1));
    }
    // An empty texture or sticker has an id too, but counts as none, so that the part shows just
    // its colour.
    const bool hasTexture =
        layer.textureData.allow && texture && !TextureCatalogItem::IsEmptyTextureID(look.txtId);
    const bool hasSticker =
        layer.stickerData.allow && sticker && !StickerCatalogItem::IsEmptyStickerID(look.stckId);

    _load2DObject->object().SetActive(hasTexture || hasSticker);
    // With a sticker, the look's colour belongs to the picture, so the shape behind it turns a
    // neutral grey.
    if (color) _iconIn->SetColor(hasSticker ? UnderSticker : color->color);
    // A texture wins if the part has both. It is tinted white, which leaves its own colours
    // unchanged.
    if (hasTexture) {
        ShowPicture(texture->nameSnaphsot, engine::Color(1), 1.3f); // its frame stays outside
    } else if (hasSticker) {
        ShowPicture(sticker->nameSnaphsot, color ? color->color : engine::Color(1));
    }

    const SelectedObjectLayerData& paint = *layer.GetLayerData(itemType);
    // On a part that accepts stickers, only the sticker has a colour.
    const bool hasNothingToColor =
        itemType == ItemType::COLOR && layer.stickerData.allow && !hasSticker;
    // In the colour tab, a part that allows stickers but has none can't be pressed and shows no
    // frame, even if paint.isSelected is true.
    button().SetInteractable(paint.allow && !hasNothingToColor);
    _iconOut->SetActive(paint.isSelected && !hasNothingToColor);
}

void UI_BagPanelLayerIconController::ShowPicture(const std::string& key, engine::Color color,
                                                 float scale) {
    _load2DObject->Load(key);
    _load2DObject->imageContainer().SetColor(color);
    // Set on each call because the buttons are reused: a sticker at scale 1 must undo the 1.3 of
    // an earlier texture.
    _load2DObject->imageContainer().object().SetLocalScale(engine::Vec3(scale));
}
