#include "social/trading/UI_TradeCard.h"

#include "engine/ui/Button.h"
#include "rooms/bag/SnaphotObject.h"

ENGINE_COMPONENT(UI_TradeCard);

void UI_TradeCard::Fields(engine::FieldList& f) {
    f("_snapshotObject", _snapshotObject)("_txtEmpty", _txtEmpty)("_imgDeleteItem", _imgDeleteItem);
}

void UI_TradeCard::OnCreated() {
    GetComponent<engine::Button>()->Clicked += {this, &UI_TradeCard::OnClick};
}

void UI_TradeCard::SetItem(std::shared_ptr<ObjectBagItem> item, bool canDelete) {
    _txtEmpty->SetActive(!item);
    _imgDeleteItem->SetActive(item && canDelete);
    if (item == _objBag) return;
    _objBag = std::move(item);
    _snapshotObject->object().SetActive(_objBag != nullptr);
    if (_objBag) {
        _snapshotObject->SetSnapshot(_objBag);
    } else {
        _snapshotObject->Cancel();
    }
}

void UI_TradeCard::OnClick() {
    const auto item = _objBag; // the answer may empty the card
    if (item && _imgDeleteItem->activeSelf()) OnClickCard.Invoke(*item);
}
