#pragma once

#include "rooms/bag/UI_AbstractBagPaintManager.h"

// The colours. There are many: tags narrow them down to one family.
class UI_BagColorManager : public UI_AbstractBagPaintManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BAG_COLORS; }
    ItemType itemType() const override { return ItemType::COLOR; }

protected:
    void OnOpen() override; // always at its start
    BagItems GetListElements() override;
    bool Fits(int idItem, const Layers& layers) const override; // all of the parts
    const BagItems& Owned() const override;
    const std::vector<int>& TakenBy(const SurfaceItem& surface) const override;
};
