#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

namespace engine {
class RectTransform;
}

// Slides a panel in from below the screen and out again, and hides it there.
class UI_BagAnimations : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void AnimationIn();
    void AnimationOut();
    bool IsInAnimation() const { return _slide.isActive(); }

protected:
    void OnCreated() override;

private:
    engine::Tween SlideTo(engine::Vec2 position, float time);
    void Hide();

    engine::Ref<engine::RectTransform> _container;
    float _timeIn = 0.4f, _timeOut = 0.3f;
    engine::Vec2 _way{0, -300}; // movement from the shown to the hidden position

    engine::Vec2 _shownAt{0};
    engine::Tween _slide;
};
