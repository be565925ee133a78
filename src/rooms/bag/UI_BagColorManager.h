#pragma once

#include "rooms/bag/UI_AbstractBagPaintManager.h"

// The tab of the colours. There are many: tags narrow them down to one family.
class UI_BagColorManager : public UI_AbstractBagPaintManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BAG_COLORS; }
    ItemType itemType() const override { return ItemType::COLOR; }

protected:
    void OnOpen() override; // scrolls back to the start
    BagItems GetListElements() override;
    // True only if every chosen part accepts the colour.
    bool Fits(int idItem, const Layers& layers) const override;
    const BagItems& Owned() const override;
    const std::vector<int>& TakenBy(const SurfaceItem& surface) const override;
};
