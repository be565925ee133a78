/*
 * Asks for confirmation and then requests the opposite of the player's present trade setting. Show
 * words the question after the current flag, and the OK button reads the flag again before it
 * reports the choice and sends the request. Cancel only hides the panel.
 */
#include "social/UI_TradeStatusPanel.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "protocol/trading/Trading.h"

ENGINE_COMPONENT(UI_TradeStatusPanel);

void UI_TradeStatusPanel::Fields(engine::FieldList& f) {
    f("_txtTitle", _txtTitle)("_btnOk", _btnOk)("_btnCancel", _btnCancel);
}

void UI_TradeStatusPanel::OnCreated() {
    _btnOk->Clicked += {this, &UI_TradeStatusPanel::OnButtonOkClicked};
    _btnCancel->Clicked += {this, &UI_TradeStatusPanel::Hide};
}

void UI_TradeStatusPanel::Show() {
    object().SetActive(true);
    const bool disabled = GameData::userInformation().disableTrades;
    Qelm_Language::SetTextByKey(*_txtTitle,
                                disabled ? "label.helpEnablingTrade" : "label.helpDisablingTrade");
}

void UI_TradeStatusPanel::OnButtonOkClicked() {
    // Taken now rather than kept from Show, so the request follows the flag as it stands at the
    // click.
    const bool disabled = GameData::userInformation().disableTrades;
    Qelm_AnalyticsManager::Instance().CustomEvent(disabled ? "custom_trading_enable_trades"
                                                           : "custom_trading_disable_trades");
    Hide();
    // With disableTrades true, false is sent, and the other way round. The local flag isn't
    // touched here.
    Qelm_Multiuser::Instance().Send(
        OutputTradingsChangeUserFlagForTrading({.disableTrades = !disabled}));
}
