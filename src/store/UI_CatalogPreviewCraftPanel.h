#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <vector>

class AbstractCatalogItem;
class CraftFormulaCatalogItem;
class Load2DObject;
struct CraftFormulaUnit;

namespace engine {
class Button;
class Label;
} // namespace engine

// An ingredient with the amount that is needed, marked when the player lacks it.
class UI_CatalogPreviewObjectComponentCard : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    void SetComponentData(const CraftFormulaUnit& unit, bool marksMissing);

private:
    engine::Ref<Load2DObject> _load2dObject;
    engine::Ref<engine::Label> _txtAmount;
    engine::Ref<engine::SceneObject> _holderHaveComponents, _holderNoComponents;
};

// Below the workshop's preview: what the object is made of, and the button that makes it. The
// button can also be pressed when something is missing; it then tells the player what.
class UI_CatalogPreviewCraftPanel : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void OnSelectObject(const AbstractCatalogItem& item);
    void SetLoading(bool loading);
    engine::Button& GetButtonBuy() const { return *_buttonBuy; }

    bool canCraft() const { return _canCraft; }
    void OpenMissingDetailForCrafting() const;

    using Components = std::vector<engine::Ref<UI_CatalogPreviewObjectComponentCard>>;
    static void ShowComponents(const Components& cards, const CraftFormulaCatalogItem* formula,
                               bool marksMissing = true);

private:
    int EnergyRequired() const;

    engine::Ref<engine::Button> _buttonBuy;
    engine::Ref<engine::SceneObject> _spriteGreen, _spriteRed; // the button's backgrounds
    engine::Ref<engine::SceneObject> _txtAction, _loader;
    engine::Ref<engine::Label> _txtItemName, _txtEnergy;
    Components _components;

    const AbstractCatalogItem* _catalogItemSelected = nullptr;
    bool _canCraft = false;
};
