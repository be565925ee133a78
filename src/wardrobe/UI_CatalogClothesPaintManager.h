#pragma once

#include "wardrobe/UI_AbstractCustomizationScroll.h"
#include "wardrobe/UI_HolderButtonsCustomizeClothes.h"

namespace engine {
class Button;
}

// Base of the lists that paint one slot of what the figure wears.
class UI_CatalogClothesPaintManager : public UI_AbstractCustomizationScroll {
public:
    void Fields(engine::FieldList& f) override;

    void SetClothesSelected(const SkinSlot& slot) { _slot = slot; }

    engine::Event<> OnClickBackButton; // leads back to the clothes

protected:
    void OnCreated() override;
    Items Sorted(Items listed, RewardType levels, const ItemBag& bag) const;

    // The slot as it is now; null when the section is no longer worn.
    const BodyPartMaterial* Painted() const;

    SkinSlot _slot;

private:
    engine::Ref<engine::Button> _btnBack;
};

// The colours of the slot, or of the sticker on it. Some parts of the body take theirs from a
// palette of their own, where everything is free.
class UI_CatalogClothesColorsManager : public UI_CatalogClothesPaintManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_COLORS; }
    ItemType itemType() const override { return ItemType::COLOR; }

protected:
    Items GetListElements() override;
    WearOffer OfferOf(const AbstractCatalogItem& item) const override;
    bool IsWorn(const AbstractCatalogItem& item) const override;
    void Wear(AbstractCatalogItem& item) override;
    void ShowPicture(UI_CustomizationCard& card) override;

private:
    bool HasFixedColors() const;
};

class UI_CatalogClothesStickersManager : public UI_CatalogClothesPaintManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_STICKERS; }
    ItemType itemType() const override { return ItemType::STICKER; }

protected:
    void MouseUpElement(AbstractCatalogItem* const& item, Card& card) override;
    Items GetListElements() override;
    WearOffer OfferOf(const AbstractCatalogItem& item) const override;
    bool IsWorn(const AbstractCatalogItem& item) const override;
    void Wear(AbstractCatalogItem& item) override;
};
