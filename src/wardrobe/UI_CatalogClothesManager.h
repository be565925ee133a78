#pragma once

#include "wardrobe/UI_AbstractCustomizationScroll.h"

#include <span>

// The clothes and parts of the body of the selected tab. What may be left off is taken off by
// another tap; all else is put on anew, in the colours that it comes in.
class UI_CatalogClothesManager : public UI_AbstractCustomizationScroll {
public:
    void Fields(engine::FieldList& f) override;

    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_CLOTHES; }
    ItemType itemType() const override { return ItemType::BODY_PARTS; }

    void SetTab(int index);

    // The section whose colours may be changed now: that of the card that was tapped last, before
    // that the tab's first that the figure wears. Who wears a dress would miss its colours.
    engine::Event<BODY_SECTION> OnSectionSelected;

protected:
    void OnCreated() override;
    void OnOpen() override;
    Items GetListElements() override;
    bool IsWorn(const AbstractCatalogItem& item) const override;
    void Wear(AbstractCatalogItem& item) override;
    void ShowPicture(UI_CustomizationCard& card) override;

private:
    void ArrangeCards();

    engine::Ref<engine::SceneObject> _txtCentralMsg; // while the player owns nothing of the tab
    std::span<const BODY_SECTION> _sections;
    bool _isFirstTab = true;
    engine::Vec2 _cardSize{0}; // of all other tabs
};
