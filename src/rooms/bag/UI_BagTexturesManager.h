/*
 * Declares the texture tab, which tells its base class the source of items, the surface's ids and
 * the order, and also steps in when a card is released.
 */
#pragma once

#include "rooms/bag/UI_AbstractBagPaintManager.h"

class UI_BagTexturesManager : public UI_AbstractBagPaintManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BAG_TEXTURES; }
    ItemType itemType() const override { return ItemType::TEXTURE; }

protected:
    const BagItems& Owned() const override;
    const std::vector<int>& TakenBy(const SurfaceItem& surface) const override;
    bool ComesFirst(int idItem, bool isObjectSelected) const override;
    void MouseUpElement(const BagItem& item, Card& card) override;
};
