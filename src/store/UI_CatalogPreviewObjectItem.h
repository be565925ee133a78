#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Tween.h"
#include "rooms/objects/ObjectPreview.h"

#include <optional>

class DragPreviewObject;
class Load2DObject;
class Qelm_UI_Rotate;

namespace engine {
class Camera;
class ParticleSystem;
} // namespace engine

// Shows the chosen item as a model that turns slowly, or as the player drags it. Paints are shown
// on a piece of wall or floor, or on a painting.
class UI_CatalogPreviewObjectItem : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void OnSelectObject(AbstractCatalogItem& item);
    // The colour of the wall and floor on which patterns and stickers are shown from now on.
    void SetColor(int idColor) { _colorIdSelected = idColor; }
    void BuyObject(); // celebrates the purchase with confetti
    void Close();

protected:
    void OnCreated() override;
    void OnUpdate() override;

private:
    // The model on which an item is shown, with the item's paint in its look.
    struct Exhibit {
        ObjectCatalogItem* model = nullptr; // null: it cannot be shown
        ObjectPreview::Look look;
        float scale = 1;
    };
    Exhibit GetObjectCatalogItemToUseInPreview(AbstractCatalogItem& item);
    void CreateObject3DPreview();
    void DestroyCurrentPreview();
    void RefreshTagContainer(const ObjectCatalogItem& row);

    engine::Ref<engine::Camera> _camera;
    engine::Ref<engine::SceneObject> _containerPreview3DObject;
    engine::Ref<DragPreviewObject> _dragPreviewObject;
    engine::Ref<Qelm_UI_Rotate> _uiRotate; // the rays behind the model
    engine::Tween _glow;
    std::vector<engine::Ref<engine::ParticleSystem>> _confettyExplosion;
    std::vector<engine::Ref<Load2DObject>> _tagContainer; // the item's uses in the workshop
    engine::Ref<engine::SceneObject> _tagBackground;

    ObjectPreview _awaited;
    bool _isAwaiting = false;
    float _scaleFactor = 1;
    engine::Ref<engine::SceneObject> _turntable; // null: nothing is shown
    std::optional<int> _colorIdSelected;         // nullopt: the default one
};
