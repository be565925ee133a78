#pragma once

#include "rooms/bag/UI_AbstractBagManager.h"

class CraftFormulaCatalogItem;
class UI_AnimationRewardManager;

// The player's crafting materials, in a row below what can be made of them. What is used flies from
// there to the object.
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
    void OnRemoved(const BagItem&) override; // it is seen until it has flown off
    void OnClose() override;
    BagItems GetListElements() override;

private:
    engine::Vec2 GetComponentCardPosition(int idItem) const; // on the screen

    engine::Ref<UI_AnimationRewardManager> _animationManager;
    engine::Ref<engine::SceneObject> _targetAnimation;
};
