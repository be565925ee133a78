#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "rooms/bag/UI_BagCardController.h"

class CraftFormulaCatalogItem;
struct CraftFormulaUnit;

// One of the player's objects, marked when it is to be used up.
class UI_CatalogWorkshopSelectItemCardController : public UI_BagObjectCardController {
public:
    void Fields(engine::FieldList& f) override;
    void SetSelected(bool selected) { _imgSelected->SetActive(selected); }

private:
    engine::Ref<engine::SceneObject> _imgSelected;
};

struct UI_CatalogWorkshopSelectItemCardPool
    : Qelm_GenericObjectPool<UI_CatalogWorkshopSelectItemCardController> {
    UI_CatalogWorkshopSelectItemCardPool() : Qelm_GenericObjectPool(10) {}
};

// The player's objects that can serve as one ingredient. As many as are needed can be selected:
// selecting one more unselects the first.
class UI_CatalogWorkshopSelectItemManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_CatalogWorkshopSelectItemCardController> {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CRAFT_PANEL_ROW_OBJECT; }

    engine::Event<const BagItem&> OnChanged; // the item has been selected or unselected

    // Selects the first objects, except `taken` ones, which serve as other ingredients.
    void Initialize(const CraftFormulaUnit& unit, const std::vector<BagItem>& taken);
    std::vector<BagItem> GetObjectsSelected() const; // in the order of the cards
    bool IsAllObjectsRequiredSelected() const { return GetAmountSelected() == _amount; }
    void Unselect(const BagItem& item);

protected:
    std::vector<BagItem> GetListElements() override;
    Pool& cardPool() override { return *_objectBagPool; }
    void OnAddCard(Card& card) override;
    void MouseUpElement(const BagItem& item, Card& card) override;

private:
    int GetAmountSelected() const { return static_cast<int>(_selected.size()); }
    bool IsSelected(const BagItem& item) const;
    void Refresh();

    engine::Ref<UI_CatalogWorkshopSelectItemCardPool> _objectBagPool;
    engine::Ref<engine::Label> _txtAmountRequired;
    std::vector<BagItem> _owned, _selected;
    int _amount = 0;
};

// Asks the player which of his objects to use up for a new one. There is a row for each ingredient
// that may be any object of a kind.
class UI_CatalogWorkshopPanelSelectItem : public Qelm_UI_AbstractElement,
                                          public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override {
        return UI_ElementType::CRAFT_PANEL_SELECT_OBJECTS;
    }

    engine::Event<const std::vector<std::string>&> OnCraft; // with the ids of the chosen instances

    using Qelm_UI_AbstractElement::Open;
    void Open(CraftFormulaCatalogItem& craftFormula);
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnCreated() override;

private:
    void OnRowChanged(std::size_t row, const BagItem& item);
    void RefreshStateCraftButton();
    void Craft();
    void SetLoading(bool loading);

    std::vector<engine::Ref<UI_CatalogWorkshopSelectItemManager>> _rowItems;
    engine::Ref<engine::Button> _btnCraft, _btnCloseSelection;
    engine::Ref<engine::Label> _txtBtnEnergy;
    engine::Ref<engine::SceneObject> _txtBtnAction, _loaderButton;
};
