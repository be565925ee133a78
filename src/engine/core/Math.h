#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

// The world is left-handed: X right, Y up, Z forward; a yaw of +90 degrees turns Z to X.
using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

// Straight (not premultiplied) colour, each channel 0..1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// An axis-aligned rectangle, y up: `min` is the lower left corner.
struct Rect {
    Vec2 min{0}, max{0};

    Vec2 Size() const { return max - min; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    bool Contains(Vec2 p) const {
        return p.x >= min.x && p.x < max.x && p.y >= min.y && p.y < max.y;
    }
    bool operator==(const Rect&) const = default;
};

// An axis-aligned box in the world.
struct Bounds {
    Vec3 min{0}, max{0};

    Vec3 Size() const { return max - min; }
    Vec3 Center() const { return (min + max) * 0.5f; }
};

// A half-line; `direction` has length 1.
struct Ray {
    Vec3 origin{0}, direction{0, 0, 1};

    Vec3 At(float distance) const { return origin + direction * distance; }
};

// Euler angles in degrees, applied z, then x, then y.
Quat RotationFromEuler(const Vec3& degrees);
Vec3 EulerFromRotation(const Quat& rotation);

} // namespace engine
