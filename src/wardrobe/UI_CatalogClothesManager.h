#pragma once

#include "wardrobe/UI_AbstractCustomizationScroll.h"

#include <span>

// The clothes and parts of the body of the selected tab. A tap on what is worn takes it off, if it
// may be left off, or else puts it on anew, in its original colours.
class UI_CatalogClothesManager : public UI_AbstractCustomizationScroll {
public:
    void Fields(engine::FieldList& f) override;

    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_CLOTHES; }
    ItemType itemType() const override { return ItemType::BODY_PARTS; }

    void SetTab(int index);

    // Raised with the section whose colours can be changed from now on: that of the tapped card, or
    // the first worn section of a tab that has just opened (a dress, for instance, if no top is
    // worn).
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

    engine::Ref<engine::SceneObject> _txtCentralMsg; // shown when the tab has no cards
    std::span<const BODY_SECTION> _sections;
    bool _isFirstTab = true;
    engine::Vec2 _cardSize{0}; // on all tabs but the first
};
