#pragma once

#include "data/RewardType.h"
#include "store/UI_AbstractCatalog.h"

// Base of the tabs that sell paints: colours, patterns and stickers. Each paint is bought once.
// Paints above the player's level are shown with a lock, but can be previewed.
class UI_CatalogPaintManager : public UI_AbstractCatalog {
public:
    ItemType itemType() const final { return _itemType; }

    void Open() override;

protected:
    UI_CatalogPaintManager(ItemType itemType, RewardType level, const char* title)
        : _itemType(itemType), _level(level), _title(title) {}

    std::vector<AbstractCatalogItem*> GetListElements() final;
    void MouseDownElement(AbstractCatalogItem* const&, Card&) override {}
    void MouseUpElement(AbstractCatalogItem* const& item, Card& card) override;
    virtual CatalogItems Offer() const = 0; // in the catalog's order
    void Buy(AbstractCatalogItem& item) override;

private:
    const ItemType _itemType;
    const RewardType _level;
    const char* const _title;
};

class UI_CatalogColorManager : public UI_CatalogPaintManager {
public:
    UI_CatalogColorManager();
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_COLORS; }

protected:
    void MouseUpElement(AbstractCatalogItem* const& item, Card& card) override;
    CatalogItems Offer() const override;
};

// Patterns; the tags are the surfaces that they are made for.
class UI_CatalogTextureManager : public UI_CatalogPaintManager {
public:
    UI_CatalogTextureManager();
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_TEXTURES; }

protected:
    CatalogItems Offer() const override;
};

class UI_CatalogStickerManager : public UI_CatalogPaintManager {
public:
    UI_CatalogStickerManager();
    UI_ElementType elementType() const override { return UI_ElementType::CATALOG_STICKERS; }

protected:
    CatalogItems Offer() const override;
};
