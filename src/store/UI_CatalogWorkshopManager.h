#pragma once

#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "store/UI_AbstractCatalog.h"

class UI_CatalogManager;
class UI_CatalogWorkshopComponentsInventoryManager;
class UI_CatalogWorkshopPanelSelectItem;

// The workshop, where materials become furniture. The list begins with what can be made now; locked
// objects come last and can't be chosen.
class UI_CatalogWorkshopManager : public UI_AbstractCatalog {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_WORKSHOP; }
    ItemType itemType() const override { return ItemType::COMPONENT; }

    void Open() override; // opens the store around it, too

    CraftFormulaCatalogItem* GetCraftFormulaCatalogItem() const { // the chosen one; null: none
        return static_cast<CraftFormulaCatalogItem*>(selected());
    }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;
    void NameTag(int rootTagId) override { SetTitle("generic.catalog.workshop", rootTagId); }
    std::vector<AbstractCatalogItem*> GetListElements() override;
    AbstractCatalogItem& Previewed(AbstractCatalogItem& item) const override;
    void Buy(AbstractCatalogItem& item) override;

private:
    using Formulas = std::vector<CraftFormulaCatalogItem*>;

    void UpdateWhatCanBeCrafted(const Formulas& formulas) const;
    void Promote(Formulas& formulas) const;
    void Craft(const std::vector<std::string>& listIdInstances);
    engine::Routine AfterCraft();
    void ShowRefillRewardedVideoPopUp();

    engine::Ref<UI_CatalogManager> _catalogManager;
    engine::Ref<UI_CatalogWorkshopComponentsInventoryManager> _componentsManager;
    engine::Ref<UI_CatalogWorkshopPanelSelectItem> _panelSelectionItems;
    static inline bool _canOfferRefill = true; // false: no new offer until energy is very low
};
