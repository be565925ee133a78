/*
 * Declares a pooled card that shows a won item and also gives back the item and amount it was set
 * up with, so that the panel can read them when the rewards are collected.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"

class ComponentCatalogItem;
class Load2DObject;

namespace engine {
class Label;
}

// Shows an item that was won in a minigame, and its amount.
class UI_MinigamesItemController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    void SetUp(const ComponentCatalogItem& component, int amount);

    const ComponentCatalogItem* objCat() const { return _objCat; }
    int amount() const { return _amount; }

private:
    engine::Ref<Load2DObject> _load2dObject;
    engine::Ref<engine::Label> _txtAmount;
    // Null until SetUp; the item must exist for as long as the card is used.
    const ComponentCatalogItem* _objCat = nullptr;
    int _amount = 0;
};

struct UI_MinigamesItemControllerPool : Qelm_GenericObjectPool<UI_MinigamesItemController> {
    UI_MinigamesItemControllerPool() : Qelm_GenericObjectPool(5) {}
};
