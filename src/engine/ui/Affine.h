#pragma once

#include "engine/core/Math.h"

namespace engine {

// A 2D transformation: moves, rotates and scales points.
struct Affine {
    Vec2 x{1, 0}, y{0, 1}; // what the unit vectors (1, 0) and (0, 1) become
    Vec2 origin{0};

    Vec2 operator*(Vec2 point) const { return origin + x * point.x + y * point.y; }
    Affine operator*(const Affine& inner) const {
        return {Turn(inner.x), Turn(inner.y), *this * inner.origin};
    }
    Vec2 Turn(Vec2 direction) const { return x * direction.x + y * direction.y; }

    // False if there is no inverse, because everything is squeezed into a line.
    bool Invert(Affine& inverse) const {
        const float area = x.x * y.y - x.y * y.x;
        if (area * area < 1e-12f) return false;
        inverse.x = Vec2(y.y, -x.y) / area;
        inverse.y = Vec2(-y.x, x.x) / area;
        inverse.origin = Vec2(0) - inverse.Turn(origin);
        return true;
    }

    bool operator==(const Affine&) const = default;
};

// The axis-aligned rectangle around the transformed `rect`.
inline Rect BoundsOf(const Affine& place, const Rect& rect) {
    const Vec2 a = place * rect.min, b = place * rect.max;
    const Vec2 c = place * Vec2(rect.min.x, rect.max.y), d = place * Vec2(rect.max.x, rect.min.y);
    return {glm::min(glm::min(a, b), glm::min(c, d)), glm::max(glm::max(a, b), glm::max(c, d))};
}

// The intersection; empty if they don't overlap.
inline Rect Common(const Rect& a, const Rect& b) {
    const Vec2 min = glm::max(a.min, b.min);
    return {min, glm::max(min, glm::min(a.max, b.max))};
}

} // namespace engine
