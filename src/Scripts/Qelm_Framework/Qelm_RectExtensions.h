#pragma once

#include "engine/core/Math.h"

namespace engine {
class RectTransform;
}

struct Qelm_RectExtensions {
    // The distance of the right side from its anchor.
    static void SetRight(engine::RectTransform& rect, float right);

    // Puts its pivot there; its parents must not be turned or scaled.
    static void PlaceAtPixel(engine::RectTransform& rect, engine::Vec2 pixel);
};
