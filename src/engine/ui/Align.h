#pragma once

#include "engine/core/Enum.h"
#include "engine/core/Math.h"

namespace engine {

// Where contents are placed in a larger rectangle.
NAMED_ENUM(Align, topLeft, top, topRight, left, center, right, bottomLeft, bottom, bottomRight);

// 0 at the left and at the top, 1 at the right and at the bottom.
inline Vec2 ShareOf(Align align) {
    const int index = static_cast<int>(align);
    return Vec2(index % 3, index / 3) * 0.5f;
}

} // namespace engine
