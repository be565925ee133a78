/*
 * Draws one side of a trade, the player's own or the partner's, from the shared trade object;
 * _isMainPanel decides which. Refresh works everything out anew, so it can follow any change to
 * the trade. The one piece of progress kept here is _stepsSent, the number of steps the player has
 * asked the server to confirm, which the trade does not record. Only the player's own side reacts
 * to taps.
 */
#include "social/trading/UI_UserTradeSection.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/bags/BagItems.h"
#include "engine/ui/Label.h"
#include "protocol/trading/Trading.h"
#include "social/UI_AvatarSnapshot.h"
#include "social/trading/UI_TradeCard.h"
#include "social/trading/UI_TradeGenericButton.h"

ENGINE_COMPONENT(UI_UserTradeSection);

void UI_UserTradeSection::Fields(engine::FieldList& f) {
    f("_avatarSnapshot", _avatarSnapshot)("_txtName", _txtName)("_isMainPanel", _isMainPanel);
    f("_listTradeCards", _listTradeCards)("_buttonsTrade", _buttonsTrade);
}

void UI_UserTradeSection::OnCreated() {
    if (!_isMainPanel) return;
    for (const auto& card : _listTradeCards) {
        card->OnClickCard += {this, &UI_UserTradeSection::DeleteItem};
    }
    _buttonsTrade[0]->OnButtonClick += {this, &UI_UserTradeSection::ConfirmOffer};
    _buttonsTrade[1]->OnButtonClick += {this, &UI_UserTradeSection::AcceptTrade};
}

const UserTradeController& UI_UserTradeSection::side() const {
    return _isMainPanel ? _trade->userTradeController1 : _trade->userTradeController2;
}

void UI_UserTradeSection::SetUpSection(std::shared_ptr<TradeController> trade) {
    // The trade must be in place first, because side() reads it in the lines below.
    _trade = std::move(trade);
    _stepsSent = 0;
    _avatarSnapshot->SetAvatar(side().userInformation);
    _txtName->SetPlainText(side().userInformation.userName);
    Refresh();
}

void UI_UserTradeSection::Refresh() {
    const BagItems& items = side().listBagItems;
    // Once the partner has accepted, nothing may be taken back.
    const bool canDelete = _isMainPanel && _trade->isRunning() && side().CanRemoveItem() &&
                           !_trade->userTradeController2.secondConfirmation;
    for (std::size_t i = 0; i < _listTradeCards.size(); ++i) {
        const auto item = i < items.size() ? items[i] : nullptr;
        // Cards past the end of the offer get null and are emptied. An item that is not an
        // ObjectBagItem also turns into null in the cast and leaves its card empty.
        _listTradeCards[i]->SetItem(std::dynamic_pointer_cast<ObjectBagItem>(item), canDelete);
    }
    RefreshButton(0);
    RefreshButton(1);
}

void UI_UserTradeSection::AskAgain() {
    // Falls back to what the server has confirmed: if the first step is confirmed and the second
    // refused, 2 becomes 1, and the second button is READY again.
    _stepsSent = int(side().firstConfirmation) + int(side().secondConfirmation);
    Refresh();
}

void UI_UserTradeSection::RefreshButton(int step) {
    using enum UI_TradeGenericButton::Look;
    using Status = TradeController::Status;
    UI_TradeGenericButton& button = *_buttonsTrade[step];
    const bool isConfirmed = step == 0 ? side().firstConfirmation : side().secondConfirmation;
    // The second step counts as reached once the first is confirmed; until then its button stays
    // hidden.
    const int lastReached = side().firstConfirmation ? 1 : 0;
    if (_trade->status == Status::COMPLETE) return button.Show(CONFIRMED);
    // The order of these checks matters. After a cancel the player's own buttons are hidden, while
    // the partner's last reached step shows CANCELLED even if it was confirmed, and an earlier one
    // stays CONFIRMED.
    if (step > lastReached || (_isMainPanel && !_trade->isRunning())) return button.Hide();
    if (step == lastReached && !_trade->isRunning()) return button.Show(CANCELLED);
    if (isConfirmed) return button.Show(CONFIRMED);
    // Pressing step 0 sets _stepsSent to 1, so 0 >= 1 fails and the button waits. Once that step
    // is confirmed, step 1 passes 1 >= 1 and can be pressed. On the partner's side an open step
    // shows WAITING.
    button.Show(_isMainPanel && step >= _stepsSent ? READY : WAITING);
}

// --- What the player asks for ---

void UI_UserTradeSection::DeleteItem(const ObjectBagItem& item) {
    // Only a request: the card keeps its object until the server reports the removal and Refresh
    // runs.
    Qelm_Multiuser::Instance().Send(
        OutputTradingDeleteItem({_trade->tradeIdInstance, item.idInstance()}));
}

void UI_UserTradeSection::ConfirmStep(int step) {
    // Counted before sending, so that a Refresh caused by the partner in the meantime does not
    // make the button pressable again.
    _stepsSent = step + 1;
    Qelm_Multiuser::Instance().Send(OutputTradingsConfirmStep({_trade->tradeIdInstance, step}));
}
