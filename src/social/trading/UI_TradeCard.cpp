/*
 * Shows one offered object or an empty slot, and passes on a tap only while the delete icon is
 * active, so that icon also records whether the object may be taken back.
 */
#include "social/trading/UI_TradeCard.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rooms/bag/SnaphotObject.h"

ENGINE_COMPONENT(UI_TradeCard);

void UI_TradeCard::Fields(engine::FieldList& f) {
    f("_snapshotObject", _snapshotObject)("_txtEmpty", _txtEmpty)("_imgDeleteItem", _imgDeleteItem);
}

void UI_TradeCard::OnCreated() {
    GetComponent<engine::Button>()->Clicked += {this, &UI_TradeCard::OnClick};
}

void UI_TradeCard::SetItem(std::shared_ptr<ObjectBagItem> item, bool canDelete) {
    _txtEmpty->object().SetActive(!item);
    _txtEmpty->SetText(Qelm_Utils::UpperCase(Qelm_Language::GetTextByKey("label.empty")));
    _imgDeleteItem->SetActive(item && canDelete);
    // The label and the icon are set before this exit because canDelete can change while the
    // object stays the same: after the player's first confirmation the icon goes, but the snapshot
    // is left alone.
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
    const auto item = _objBag; // a copy: the callback may empty the card
    if (item && _imgDeleteItem->activeSelf()) OnClickCard.Invoke(*item);
}
