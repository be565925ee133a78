/*
 * Moves a panel between its place in the scene and a point shifted by `_way`, with one tween for
 * both directions. The panel is activated before it slides in, and deactivated only when the slide
 * out is complete.
 */
#include "rooms/bag/UI_BagAnimations.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/RectTransform.h"

ENGINE_COMPONENT(UI_BagAnimations);

void UI_BagAnimations::Fields(engine::FieldList& f) {
    f("_container", _container)("_timeIn", _timeIn)("_timeOut", _timeOut)("_way", _way);
}

void UI_BagAnimations::OnCreated() {
    // Must be read before the panel is moved: from (0, 0), the default way leads to (0, -300).
    _shownAt = _container->anchoredPosition();
    _container->SetAnchoredPosition(_shownAt + _way);
}

void UI_BagAnimations::AnimationIn() {
    AudioManager::Instance().Play(AUDIO_CLIPS::BAG_OPEN);
    _container->object().SetActive(true);
    SlideTo(_shownAt, _timeIn);
}

void UI_BagAnimations::AnimationOut() {
    AudioManager::Instance().Play(AUDIO_CLIPS::BAG_CLOSE);
    SlideTo(_shownAt + _way, _timeOut).OnComplete({this, &UI_BagAnimations::Hide});
}

void UI_BagAnimations::Hide() {
    _container->object().SetActive(false);
}

engine::Tween UI_BagAnimations::SlideTo(engine::Vec2 position, float time) {
    // Ends a slide that is still running, or two tweens would pull the container in different
    // directions.
    _slide.Kill();
    return _slide = engine::SlideTo(*_container, position, time);
}
