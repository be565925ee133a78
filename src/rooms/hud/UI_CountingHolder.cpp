/*
 * Runs a number up from its old value to the new one and catches up when no update has announced a
 * change. Changes reach Follow in two ways: a statistic update for this player, or OnUpdate
 * finding that the record has differed from _told for too long. Follow stops the running count
 * before it starts another, so two never write to the label together.
 */
#include "rooms/hud/UI_CountingHolder.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/World.h"
#include "engine/render/ParticleSystem.h"
#include "protocol/SmartfoxManager.h"

void UI_CountingHolder::Fields(engine::FieldList& f) {
    f.Optional("_confettyExplosion1", _confettyExplosion1);
}

// Subscribes here, not in OnStarted: the number may come right after the counter is switched on.
void UI_CountingHolder::OnCreated() {
    UI_AbstractHolder::OnCreated();
    SmartfoxManager::OnStatisticUpdate += {this, &UI_CountingHolder::OnStatisticUpdate};
}

void UI_CountingHolder::OnStatisticUpdate(const UserStatisticInformation& change) {
    if (change.userStatisticId != _counting.statistic) return;
    if (!IsPlayer(change.userId)) return;
    Follow(change.userStatisticValue, change.userStatisticVariation);
}

void UI_CountingHolder::OnUpdate() {
    constexpr double SecondsToBeShown = 10;
    const bool isShowing =
        UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA);
    // An open reward panel keeps restarting the wait, so the ten seconds run from its closing.
    if (_told == CurrentValue() || isShowing) {
        _timeTrue = world().time();
    } else if (world().time() > _timeTrue + SecondsToBeShown) {
        Follow(CurrentValue(), std::int64_t(CurrentValue()) - _told);
    }
}

void UI_CountingHolder::Follow(int value, std::int64_t more) {
    // The goal is stored before the counting starts, so OnUpdate compares the record with the goal
    // and not with a number on its way there.
    _told = value;
    StopRoutine(_running); // it would end at a number that is out of date
    ResetScale();
    // A loss, or a change while the counter is off, has no count: the number is set directly.
    if (more <= 0 || !object().isActive()) return ShowValue(value);
    _running = StartRoutine(CountUp(value, more));
}

engine::Routine UI_CountingHolder::CountUp(int value, std::int64_t more) {
    const auto before = [=](double part) { // in 64 bits: a server may send any number
        return static_cast<int>(value - static_cast<std::int64_t>(double(more) * part));
    };
    AudioManager::Instance().Play(_counting.sound);
    // With value 150, a gain of 50 and 5 steps, this shows 100 and the first step shows 110. The
    // last step subtracts nothing, so the count ends at exactly 150.
    ShowValue(before(1));
    co_await engine::EndOfFrame();
    Grow();
    co_await engine::Seconds(SecondsToGrow + 0.1f);
    const bool isGold = _counting.statistic == UserStatistic::COINS;
    if (isGold && _confettyExplosion1) _confettyExplosion1->Play();
    for (int step = 1; step <= _counting.steps; ++step) {
        co_await engine::Seconds(_counting.seconds / static_cast<float>(_counting.steps));
        ShowValue(before(1 - static_cast<double>(step) / _counting.steps));
    }
    co_await engine::Seconds(_counting.secondsFull);
    Shrink();
}
