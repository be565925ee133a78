#include "engine/core/Math.h"

#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

Quat RotationFromEuler(const Vec3& degrees) {
    const Vec3 radians = glm::radians(degrees);
    return glm::angleAxis(radians.y, Vec3(0, 1, 0)) * glm::angleAxis(radians.x, Vec3(1, 0, 0)) *
           glm::angleAxis(radians.z, Vec3(0, 0, 1));
}

Vec3 EulerFromRotation(const Quat& rotation) {
    const glm::mat3 m = glm::mat3_cast(rotation);
    const float x = std::asin(std::clamp(-m[2][1], -1.0f, 1.0f));
    // Straight up or down, yaw and roll share one axis: the whole turn is returned as yaw.
    if (std::abs(m[2][1]) > 0.99999f)
        return glm::degrees(Vec3(x, std::atan2(-m[0][2], m[0][0]), 0));
    return glm::degrees(Vec3(x, std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])));
}

} // namespace engine
