#pragma once

#include "rooms/hud/UI_CountingHolder.h"

namespace engine {
class RectTransform;
}

// The player's energy, as a number and as a bar. A tap tells how to get more.
class UI_HolderEnergy : public UI_CountingHolder {
public:
    UI_HolderEnergy()
        : UI_CountingHolder({UserStatistic::ENERGY, AUDIO_CLIPS::ADD_ENERGY, 20, 0.5f, 0.2f}) {}
    void Fields(engine::FieldList& f) override;

protected:
    int CurrentValue() const override;
    void ShowValue(int value) override;
    void OnTap() override;

private:
    engine::Ref<engine::Label> _txtEnergyCoins;
    engine::Ref<engine::RectTransform> _bar;
};
