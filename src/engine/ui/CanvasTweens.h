#pragma once

#include "engine/core/Tween.h"

namespace engine {

class OpacityGroup;
class RectTransform;
class Visual;

// Tweens of what lies on canvases, beside those of core/Tween.h.
Tween SlideTo(RectTransform& rect, Vec2 anchoredPosition, float seconds);
Tween FadeTo(OpacityGroup& group, float opacity, float seconds);
Tween FadeTo(Visual& visual, float opacity, float seconds);

// Lets a pop-up land: it bounces to its size from a little less.
Tween PopUp(SceneObject& object, float size = 1);

} // namespace engine
