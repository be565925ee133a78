#pragma once

#include "store/UI_CatalogCardController.h"

class UI_CatalogPreviewObjectComponentCard;

// An object of the workshop and its materials. A lock marks what is above the player's level.
class UI_CatalogWorkshopCardController : public UI_CatalogCardController {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override;

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<SnaphotObject> _snapshotObject;
    std::vector<engine::Ref<UI_CatalogPreviewObjectComponentCard>> _components;
    engine::Ref<engine::SceneObject> _imgLock, _imgCanNotCraft;
    engine::Ref<UI_CatalogLevel> _level;
    engine::Ref<engine::OpacityGroup> _canvasGroup;
};
