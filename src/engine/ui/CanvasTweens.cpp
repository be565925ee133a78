/*
 * Makes tweens that read an element's value through one lambda and write it through another. The
 * lambdas hold the element by reference, and both fades share one template.
 */
#include "engine/ui/CanvasTweens.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Groups.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Visual.h"

namespace engine {

Tween SlideTo(RectTransform& rect, Vec2 anchoredPosition, float seconds) {
    return TweenValue(
        rect, [&rect] { return rect.anchoredPosition(); },
        [&rect](Vec2 position) { rect.SetAnchoredPosition(position); }, anchoredPosition, seconds);
}

template<class Shown>
static Tween Fade(Shown& shown, float opacity, float seconds) {
    return TweenValue(
        shown, [&shown] { return shown.opacity(); }, [&shown](float now) { shown.SetOpacity(now); },
        opacity, seconds);
}

Tween FadeTo(OpacityGroup& group, float opacity, float seconds) {
    return Fade(group, opacity, seconds);
}

Tween FadeTo(Visual& visual, float opacity, float seconds) {
    return Fade(visual, opacity, seconds);
}

Tween PopUp(SceneObject& object, float size) {
    // Set before the tween is made, so that it starts from here: with size 2, the scale goes from
    // 1.4 to 2.
    object.SetLocalScale(Vec3(0.7f * size));
    return ScaleTo(object, Vec3(size), 0.5f).SetEase(Ease::OutBounce);
}

} // namespace engine
