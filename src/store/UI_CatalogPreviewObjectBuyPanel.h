#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class AbstractCatalogItem;
class UI_CatalogPrice;

namespace engine {
class Button;
class Label;
} // namespace engine

// Below the store's preview: the item's name, and the button that buys it for its price.
class UI_CatalogPreviewObjectBuyPanel : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void OnSelectObject(const AbstractCatalogItem& item);
    void SetLoading(bool loading);
    engine::Button& GetButtonBuy() const { return *_buttonBuy; }

    // With too few coins: true leads to the bank, false greys out the button.
    bool canShowGetCredits = false;

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::Button> _buttonBuy, _buttonGetCredits;
    engine::Ref<engine::Label> _txtItemName;
    engine::Ref<engine::SceneObject> _txtAction, _loader, _okCheckImage;
    engine::Ref<UI_CatalogPrice> _priceHolder;
    int _currencyType = 0; // the currency of the shown item's price
};
