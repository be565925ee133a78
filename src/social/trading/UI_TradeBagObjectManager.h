#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "rooms/bag/UI_BagCardController.h"

class UI_BagAnimations;

// Lists the player's objects. A tap offers an object; objects that are already offered are faint.
class UI_TradeBagObjectManager : public Qelm_UI_AbstractUIElementWithScroll<UI_BagCardController> {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TRADE_BAG_OBJECTS; }

    engine::Event<const AbstractBagItem&> OnChooseItem;

    void Open() override; // also updates the list if it is open already
    void Close() override;
    void CloseWithAnimation();

    void EnableItem(std::string_view idInstanceObject) { SetEnabled(idInstanceObject, true); }
    void DisableItem(std::string_view idInstanceObject) { SetEnabled(idInstanceObject, false); }

protected:
    BagItems GetListElements() override;
    Pool& cardPool() override { return *_objectBagPool; }
    void MouseUpElement(const BagItem& item, Card& card) override;

private:
    static void SetEnabled(std::string_view idInstanceObject, bool enable);

    engine::Ref<UI_BagAnimations> _bagAnimations;
    engine::Ref<UI_BagCardPool> _objectBagPool;
};
