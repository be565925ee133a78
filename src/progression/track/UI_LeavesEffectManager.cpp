/*
 * Slides the leaves in from their start positions and out again, each a little later than the one
 * before. Both effects are routines that share one handle, so starting one stops the other. They
 * wait by time, not for the tweens, and then raise their event.
 */
#include "progression/track/UI_LeavesEffectManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_LeavesEffectManager);

using engine::RectTransform;
using engine::Routine;
using engine::Vec2;

static engine::Tween Move(RectTransform& leaf, Vec2 to, float seconds) {
    // A leaf caught halfway by the opposite effect would otherwise be pulled by two tweens.
    engine::KillTweens(leaf);
    return engine::SlideTo(leaf, to, seconds);
}

void UI_LeavesEffectManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_leaves", _leaves)("_startPositions", _startPositions);
}

void UI_LeavesEffectManager::OnStarted() {
    for (const auto& leaf : _leaves) {
        // This must be read before an effect moves the leaves. The order matches _leaves, so one
        // index serves both lists.
        _finalPositions.push_back(leaf->anchoredPosition());
    }
}

void UI_LeavesEffectManager::StartEffectIn() {
    Start(EffectIn());
}

void UI_LeavesEffectManager::StartEffectOut() {
    Start(EffectOut());
}

void UI_LeavesEffectManager::Start(Routine effect) {
    if (_effect) StopRoutine(_effect);
    _effect = StartRoutine(std::move(effect));
}

Routine UI_LeavesEffectManager::EffectIn() {
    AudioManager::Instance().Play(AUDIO_CLIPS::ZARVEL_TRACK_LEAVES);
    for (std::size_t i = 0; i < _leaves.size(); ++i) {
        engine::KillTweens(*_leaves[i]);
        _leaves[i]->SetAnchoredPosition(_startPositions[i]->anchoredPosition());
    }
    co_await engine::EndOfFrame();
    constexpr float Time = 0.4f, Delay = 0.03f;
    for (std::size_t i = 0; i < _leaves.size(); ++i) {
        Move(*_leaves[i], _finalPositions[i], Time)
            .SetEase(engine::Ease::OutCirc)
            .SetDelay(Delay * static_cast<float>(i));
    }
    // With 10 leaves the last one starts at 0.27 s and arrives at 0.67 s; the wait is 0.7 s.
    co_await engine::Seconds(Time + Delay * static_cast<float>(_leaves.size()));
    // Cleared before the event, because a handler may start the other effect. Start would then
    // stop this routine while it is still running, and clearing later would lose the new handle.
    _effect = {};
    OnEffectInComplete.Invoke();
}

Routine UI_LeavesEffectManager::EffectOut() {
    co_await engine::EndOfFrame();
    constexpr float Time = 0.2f, Delay = 0.02f;
    for (std::size_t i = 0; i < _leaves.size(); ++i) {
        Move(*_leaves[i], _startPositions[i]->anchoredPosition(), Time)
            .SetEase(engine::Ease::InSine)
            .SetDelay(Delay * static_cast<float>(i));
    }
    co_await engine::Seconds(Time + Delay * static_cast<float>(_leaves.size()));
    _effect = {};
    OnEffectOutComplete.Invoke();
}
