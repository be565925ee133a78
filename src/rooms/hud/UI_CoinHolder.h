/*
 * Splits the coin counters into a shared base and one class for each currency. The constructors
 * pass the statistic, sound and pace to UI_CountingHolder, while CurrentValue and currency tie the
 * same currency to the record and the bank; all three must agree.
 */
#pragma once

#include "data/ItemType.h"
#include "rooms/hud/UI_CountingHolder.h"

// The player's coins of one currency. A tap leads to where the bank sells them.
class UI_CoinHolder : public UI_CountingHolder {
public:
    void Fields(engine::FieldList& f) override;

    engine::SceneObject* GetCoinIcon() const { return _coinIcon; } // where coins fly to

protected:
    using UI_CountingHolder::UI_CountingHolder;
    void ShowValue(int value) override;
    void OnTap() override;
    virtual int currency() const = 0;

private:
    engine::Ref<engine::SceneObject> _coinIcon;
    engine::Ref<engine::Label> _txtCoins;
};

class UI_HolderGoldCoins : public UI_CoinHolder {
public:
    // Five steps in 0.8 s make 0.16 s for each step, after which the counter stays enlarged for
    // 0.6 s.
    UI_HolderGoldCoins()
        : UI_CoinHolder({UserStatistic::COINS, AUDIO_CLIPS::ADD_MONEY, 5, 0.8f, 0.6f}) {}

protected:
    int CurrentValue() const override;
    int currency() const override { return CurrencyGold; }
};

class UI_HolderSilverCoins : public UI_CoinHolder {
public:
    UI_HolderSilverCoins()
        : UI_CoinHolder({UserStatistic::SILVER_COINS, AUDIO_CLIPS::ADD_MONEY, 5, 0.8f, 0.2f}) {}

protected:
    int CurrentValue() const override;
    int currency() const override { return CurrencySilver; }
};
