/*
 * Runs an endless sequence that stretches the object along both axes and brings it back to scale
 * 1.
 */
#include "Scripts/Qelm_Framework/UI_EffectButton.h"

#include "engine/core/Fields.h"

ENGINE_COMPONENT(UI_EffectButton);

void UI_EffectButton::Fields(engine::FieldList& f) {
    f("_scaleX", _scaleX)("_scaleY", _scaleY)("_totalTime", _totalTime);
}

void UI_EffectButton::Activate() {
    // Ends a running sequence first, so that two never drive the same scale.
    Deactivate();
    if (_totalTime <= 0) return;
    engine::Sequence sequence;
    const auto stretch = [&](float at, int axis, float scale, float time, engine::Ease ease) {
        engine::Tween tween = engine::ScaleAxisTo(object(), axis, scale, time * _totalTime);
        sequence.Insert(at * _totalTime, tween.SetEase(ease));
    };
    // With _totalTime 4, x stretches from 0 to 3 s and y from 1 to 3 s; both return from 3 to 5 s,
    // so a loop lasts 5 s.
    stretch(0, 0, _scaleX, 0.75f, engine::Ease::InElastic);
    stretch(0.75f, 0, 1, 0.5f, engine::Ease::OutElastic);
    stretch(0.25f, 1, _scaleY, 0.5f, engine::Ease::InExpo);
    stretch(0.75f, 1, 1, 0.5f, engine::Ease::OutExpo);
    sequence.SetLoops(-1);
    _mySequence = sequence;
}

void UI_EffectButton::Deactivate() {
    if (!_mySequence.isActive()) return;
    _mySequence.Kill();
    // Killing the sequence can leave the button half stretched.
    object().SetLocalScale(engine::Vec3(1));
}
