#pragma once

#include "engine/core/Math.h"

namespace engine {
class RectTransform;
}

struct Qelm_RectExtensions {
    // Sets the distance of the right side from its anchor.
    static void SetRight(engine::RectTransform& rect, float right);

    // Moves the rectangle's pivot to a pixel. Its parents must not be turned or scaled.
    static void PlaceAtPixel(engine::RectTransform& rect, engine::Vec2 pixel);
};
