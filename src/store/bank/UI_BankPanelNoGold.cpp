/*
 * Fills in the texts of the panel that appears when a pack of silver costs too much, and leads on
 * to the gold tab. Both buttons are connected once at the start, while the texts are looked up
 * again at each opening.
 */
#include "store/bank/UI_BankPanelNoGold.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "store/bank/UI_BankBundleManager.h"

ENGINE_COMPONENT(UI_BankPanelNoGold);

void UI_BankPanelNoGold::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_txtTitle", _txtTitle)("_txtButton", _txtButton)("_bankBundleManager", _bankBundleManager);
    f("_btnGetMore", _btnGetMore)("_btnClose", _btnClose);
}

void UI_BankPanelNoGold::OnStarted() {
    _btnGetMore->Clicked += {this, &UI_BankPanelNoGold::ShowGoldPanel};
    _btnClose->Clicked += {this, &UI_BankPanelNoGold::Close};
}

void UI_BankPanelNoGold::OnOpen() {
    Qelm_Language::SetTextByKey(*_txtTitle, "label.notEnoughCoins");
    Qelm_Language::SetTextByKey(*_txtButton, "label.getMore");
}

void UI_BankPanelNoGold::ShowGoldPanel() {
    // Closes first, so that this panel is gone when the bank switches tabs.
    Close();
    _bankBundleManager->OnPressTabGold();
}
