/*
 * Connects the energy in the player's record to the shared counting and draws it as a number and a
 * bar.
 */
#include "rooms/hud/UI_HolderEnergy.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Label.h"
#include "rooms/hud/StatisticBar.h"

#include <algorithm>

ENGINE_COMPONENT(UI_HolderEnergy);

static constexpr int Full = 100;

void UI_HolderEnergy::Fields(engine::FieldList& f) {
    UI_CountingHolder::Fields(f);
    f("_txtEnergyCoins", _txtEnergyCoins)("_bar", _bar);
}

int UI_HolderEnergy::CurrentValue() const {
    return GameData::userInformation().energy;
}

void UI_HolderEnergy::ShowValue(int value) {
    // The label and the bar use the same limited value: 130 shows as 100 and -5 as 0. The counting
    // works with the unlimited numbers, so a gain from 90 to 130 reaches 100 on screen before its
    // steps are over.
    const int shown = std::clamp(value, 0, Full);
    _txtEnergyCoins->SetText(std::to_string(shown) + "/" +
                             std::to_string(GameData::configWithClient().energyFull));
    FillStatisticBar(*_bar, shown, Full);
}

void UI_HolderEnergy::OnTap() {
    UI_SystemManager::Instance().Open(UI_ElementType::ENERGY_PANEL);
}
