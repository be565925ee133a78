#pragma once

#include "rooms/bag/UI_AbstractBagManager.h"

// Shows the crafting materials. A tap on one does nothing.
class UI_BagComponentManager : public UI_AbstractBagManager {
public:
    UI_ElementType elementType() const override { return UI_ElementType::BAG_COMPONENTS; }
    ItemType itemType() const override { return ItemType::COMPONENT; }

protected:
    BagItems GetListElements() override;
};
