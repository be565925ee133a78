#pragma once

#include "engine/core/Tween.h"

namespace engine {

class OpacityGroup;
class RectTransform;
class Visual;

// Tweens for elements of canvases, in addition to those of core/Tween.h.
Tween SlideTo(RectTransform& rect, Vec2 anchoredPosition, float seconds);
Tween FadeTo(OpacityGroup& group, float opacity, float seconds);
Tween FadeTo(Visual& visual, float opacity, float seconds);

// The entrance of a pop-up: it starts slightly smaller and bounces to its size.
Tween PopUp(SceneObject& object, float size = 1);

} // namespace engine
