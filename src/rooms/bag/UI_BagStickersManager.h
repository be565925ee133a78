/*
 * Declares the sticker tab, which leaves the work to its base class and overrides only the source
 * of items, the surface's ids and the order.
 */
#pragma once

#include "rooms/bag/UI_AbstractBagPaintManager.h"

class UI_BagStickersManager : public UI_AbstractBagPaintManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BAG_STICKERS; }
    ItemType itemType() const override { return ItemType::STICKER; }

protected:
    const BagItems& Owned() const override;
    const std::vector<int>& TakenBy(const SurfaceItem& surface) const override;
    bool ComesFirst(int idItem, bool isObjectSelected) const override;
};
