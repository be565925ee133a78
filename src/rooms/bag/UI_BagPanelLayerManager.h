#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/ItemType.h"

class Load2DObject;
struct MaterialStructInstance;
struct SelectedObjectEditableLayerState;

namespace engine {
class Button;
class Shape;
} // namespace engine

class UI_BagPanelLayerIconController;

// The parts of the selected object that may be painted, each as it looks now. A tap on a part
// chooses it for the next colour, texture or sticker. With nothing selected the panel tells the
// player what to do.
class UI_BagPanelLayerManager : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BAG_PANEL_LAYERS; }

    using Qelm_UI_AbstractElement::Open;
    void Open(ItemType itemType); // itemType: the kind of paint on offer

    void UpdateSelectedObject();

protected:
    void OnCreated() override;

private:
    void OnLayerMouseDown(int index);

    std::vector<engine::Ref<UI_BagPanelLayerIconController>> _listLayerIconController;
    engine::Ref<engine::SceneObject> _layerButtonsContainer, _textDescription;
    ItemType _itemType = ItemType::COLOR;
};

// The button of one part.
class UI_BagPanelLayerIconController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void SetLayerData(const SelectedObjectEditableLayerState& layer,
                      const MaterialStructInstance& look, ItemType itemType);

    engine::Button& button() const;

private:
    void ShowPicture(const std::string& key, engine::Color color, float scale = 1);

    engine::Ref<engine::Shape> _iconIn;        // in the part's colour
    engine::Ref<engine::SceneObject> _iconOut; // shown while the part is chosen for painting
    engine::Ref<Load2DObject> _load2DObject;   // the texture or sticker on it
};
