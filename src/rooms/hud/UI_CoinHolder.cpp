/*
 * Supplies what is special to coins: which field of the player's record is read, how the number is
 * written and which bank page a tap opens. UI_CountingHolder decides when a number is shown and
 * runs it up through ShowValue, so grouped digits also appear during the count.
 */
#include "rooms/hud/UI_CoinHolder.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_HolderGoldCoins);
ENGINE_COMPONENT(UI_HolderSilverCoins);

void UI_CoinHolder::Fields(engine::FieldList& f) {
    UI_CountingHolder::Fields(f);
    f("_coinIcon", _coinIcon)("_txtCoins", _txtCoins);
}

void UI_CoinHolder::ShowValue(int value) {
    _txtCoins->SetText(Qelm_Utils::GetNumberWithGroups(value));
}

void UI_CoinHolder::OnTap() {
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::BANK_PANEL, currency());
}

int UI_HolderGoldCoins::CurrentValue() const {
    return GameData::userInformation().coins;
}
int UI_HolderSilverCoins::CurrentValue() const {
    return GameData::userInformation().silverCoins;
}
