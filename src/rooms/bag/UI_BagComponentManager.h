#pragma once

#include "rooms/bag/UI_AbstractBagManager.h"

// The crafting materials, to look at.
class UI_BagComponentManager : public UI_AbstractBagManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BAG_COMPONENTS; }
    ItemType itemType() const override { return ItemType::COMPONENT; }

protected:
    BagItems GetListElements() override;
};
