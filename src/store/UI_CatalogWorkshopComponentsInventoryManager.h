#pragma once

#include "rooms/bag/UI_AbstractBagManager.h"

class CraftFormulaCatalogItem;
class UI_AnimationRewardManager;

// The player's crafting materials, in a row below the objects that can be made of them. Used
// materials fly from there to the object.
class UI_CatalogWorkshopComponentsInventoryManager : public UI_AbstractBagManager {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override {
        return UI_ElementType::CATALOG_WORKSHOP_COMPONENT_HOLDER;
    }
    ItemType itemType() const override { return ItemType::COMPONENT; }

    static constexpr float SecondsOfFlight = 1.5f;
    void StartAnimationComponents(const CraftFormulaCatalogItem& formula);

protected:
    void OnRemoved(const BagItem&) override; // refreshes the row once the material has flown off
    void OnClose() override;
    BagItems GetListElements() override;

private:
    engine::Vec2 GetComponentCardPosition(int idItem) const; // on the screen

    engine::Ref<UI_AnimationRewardManager> _animationManager;
    engine::Ref<engine::SceneObject> _targetAnimation;
};
