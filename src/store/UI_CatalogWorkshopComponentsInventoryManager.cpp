/*
 * Lists the player's materials that are in use for crafting and lets copies of them fly to the
 * crafted object. StartAnimationComponents takes each starting point from the card that shows the
 * material. The row is therefore refreshed only after SecondsOfFlight, when the cards are no
 * longer needed as starting points. Closing the row closes the animation too.
 */
#include "store/UI_CatalogWorkshopComponentsInventoryManager.h"

#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "data/GameData.h"
#include "data/RewardType.h"
#include "data/bags/ComponentBagItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_CatalogWorkshopComponentsInventoryManager);

void UI_CatalogWorkshopComponentsInventoryManager::Fields(engine::FieldList& f) {
    UI_AbstractBagManager::Fields(f);
    f("_animationManager", _animationManager)("_targetAnimation", _targetAnimation);
}

void UI_CatalogWorkshopComponentsInventoryManager::OnClose() {
    _animationManager->Close();
}

void UI_CatalogWorkshopComponentsInventoryManager::OnRemoved(const BagItem&) {
    engine::CallLater(*this, SecondsOfFlight,
                      {this, &UI_CatalogWorkshopComponentsInventoryManager::ListAnew});
}

BagItems UI_CatalogWorkshopComponentsInventoryManager::GetListElements() {
    BagItems items;
    for (const auto& item : GameData::componentBag().items()) {
        // Materials that are not active for crafting stay in the bag but get no card.
        if (static_cast<const ComponentBagItem&>(*item).objCat->isActiveForCrafting)
            items.push_back(item);
    }
    return items;
}

void UI_CatalogWorkshopComponentsInventoryManager::StartAnimationComponents(
    const CraftFormulaCatalogItem& formula) {
    UI_AnimationRewardManager::Items items;
    // Parts of the formula that are given by a tag are left out, so they do not fly. A formula
    // made only of such parts gives an empty list.
    for (const CraftFormulaUnit* unit : formula.GetCraftFormulaUnitWithoutTags()) {
        items.push_back({.itemName = unit->GetIconName(),
                         .sourcePosition = GetComponentCardPosition(unit->idItem),
                         .amount = unit->amount});
    }
    _animationManager->ResetValues();
    _animationManager->StartAnimation(static_cast<int>(RewardType::COMPONENTS), *_targetAnimation,
                                      items,
                                      {.maxAmount = 3,
                                       .sound = AUDIO_CLIPS::ENERGY_PANEL_OPEN,
                                       .soundDelay = 0.6f,
                                       .originScale = engine::Vec3(0.5f)});
}

// Finds the card by the material's catalog id. A material without a card in the row starts from
// the centre of the whole row, so there is a position in every case.
engine::Vec2
UI_CatalogWorkshopComponentsInventoryManager::GetComponentCardPosition(int idItem) const {
    for (const Card& card : cards()) {
        if (card.itemData()->getObjCat()->idItem == idItem)
            return card.GetComponent<engine::RectTransform>()->ScreenRect().Center();
    }
    return GetComponent<engine::RectTransform>()->ScreenRect().Center();
}
