/*
 * Steers a bird by setting its rotation and its Mover's velocity in each frame. After the start
 * delay, Land checks whether the bird has reached its perch, and Fly runs only if it hasn't. Fly
 * picks a new speed and a new direction whenever their countdowns run out, then turns and
 * accelerates gradually toward them. With returnToBase the direction leads to randomizedBase, the
 * point from which Land and Fly measure their distance.
 */
#include "outside/Bird_flock.h"

#include "engine/animation/Animator.h"
#include "engine/core/World.h"
#include "engine/physics/Mover.h"
#include "engine/render/MeshRenderer.h"

#include <algorithm>
#include <cmath>

ENGINE_COMPONENT(Bird_flock);

using engine::Quat;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float NearThePerch = 10, OnThePerch = 2, TurnSpeedNearThePerch = 300;
constexpr float MaxLean = 45;
constexpr float GuardedHeight = 10;
constexpr float MaxClimb = 3.75f; // degrees

const Vec3 Up(0, 1, 0);

float Toward(float from, float to, float most) {
    return from + std::clamp(to - from, -most, most);
}

Quat Toward(const Quat& from, const Quat& to, float degrees) {
    // A quaternion and its negative are the same rotation, hence the absolute value. The limit of
    // 1 keeps a rounding error from making acos return NaN. Equal rotations have the angle 0 and
    // return below before the division.
    const float angle = 2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.0f));
    const float most = glm::radians(degrees);
    return angle <= most ? to : glm::slerp(from, to, most / angle);
}

// The angle from one direction to another around the vertical axis, in degrees.
float SignedAngle(const Vec3& from, const Vec3& to) {
    return glm::degrees(std::atan2(glm::dot(Up, glm::cross(from, to)), glm::dot(from, to)));
}

} // namespace

void Bird_flock::Fields(engine::FieldList& f) {
    f("idleSpeed", idleSpeed)("turnSpeed", turnSpeed)("switchSeconds", switchSeconds);
    f("idleRatio", idleRatio)("animSpeedMinMax", animSpeedMinMax);
    f("moveSpeedMinMax", moveSpeedMinMax)("changeAnimEveryFromTo", changeAnimEveryFromTo);
    f("changeTargetEveryFromTo", changeTargetEveryFromTo)("radiusMinMax", radiusMinMax);
    f("yMinMax", yMinMax)("returnToBase", returnToBase)("randomBaseOffset", randomBaseOffset);
    f("delayStart", delayStart)("flyingTarget", flyingTarget);
    f.Optional("homeTarget", homeTarget);
}

float Bird_flock::Pick(float low, float high) {
    // The distribution needs low <= high, so a reversed span such as 6 to 2 gives 6.
    return std::uniform_real_distribution(low, std::max(low, high))(_random);
}

void Bird_flock::OnStarted() {
    animator = GetComponent<engine::Animator>();
    body = GetComponent<engine::Mover>();
    turnSpeedBackup = turnSpeed;
    engine::SetShadowBelow(object(), false);
    if (homeTarget) randomizedBase = homeTarget->position();
    if (delayStart < 0) body->velocity = object().forward() * idleSpeed;
}

void Bird_flock::OnUpdate() {
    const float seconds = world().deltaTime();
    if (delayStart > 0) {
        delayStart -= seconds;
    } else if (!Land()) {
        Fly(seconds);
    }
}

// Lets the bird turn sharply near its perch, and stops it there.
bool Bird_flock::Land() {
    const float distance = glm::distance(object().position(), randomizedBase);
    if (!returnToBase || distance >= NearThePerch) return false;
    // Runs once per approach: at distance 9 a turnSpeed of 60 is saved and becomes 300, and the
    // bird flies on. Within 2 units it stops and gets 60 back. The velocity test keeps a landed
    // bird, which has 60 again, from starting over.
    if (turnSpeed != TurnSpeedNearThePerch && body->velocity != Vec3(0)) {
        turnSpeedBackup = turnSpeed;
        turnSpeed = TurnSpeedNearThePerch;
        return false;
    }
    if (distance > OnThePerch) return false;
    body->velocity = Vec3(0);
    turnSpeed = turnSpeedBackup;
    return true;
}

void Bird_flock::Fly(float seconds) {
    Vec3 position = object().position();
    if (changeAnim < 0) ChangeAnimation();
    if (changeTarget < 0) {
        rotateTarget = ChangeDirection(position);
        changeTarget = returnToBase ? 0.2f : Pick(changeTargetEveryFromTo);
    }
    // Only y is replaced, so the bird keeps its heading while it climbs or sinks. With the limits
    // 0 and 30 this happens below 10 and above 20, and the clamp at the end of this method holds
    // the limits themselves.
    if (position.y < yMinMax.x + GuardedHeight) rotateTarget.y = 1;
    if (position.y > yMinMax.y - GuardedHeight) rotateTarget.y = -1;
    changeAnim -= seconds;
    changeTarget -= seconds;
    timeSinceAnim += seconds;
    Turn(seconds);

    const float distance = glm::distance(position, randomizedBase);
    const float part = std::clamp(timeSinceAnim / std::max(switchSeconds, 0.01f), 0.0f, 1.0f);
    // Near the base the speed equals the distance, so the bird slows down as it comes closer: 3
    // units away it flies 3 units per second.
    const bool isArriving = returnToBase && distance < idleSpeed;
    body->velocity =
        object().forward() * (isArriving ? distance : std::lerp(prevSpeed, speed, part));
    position.y = std::clamp(position.y, yMinMax.x, std::max(yMinMax.x, yMinMax.y));
    object().SetPosition(position);
}

void Bird_flock::Turn(float seconds) {
    const float most = turnSpeed * seconds;
    const float lean = std::clamp(SignedAngle(rotateTarget, object().forward()), -MaxLean, MaxLean);
    Quat rotation = object().rotation();
    // ChangeDirection may return a zero vector, which can't be normalized. The bird then keeps its
    // direction.
    if (glm::dot(rotateTarget, rotateTarget) >= 1e-10f) {
        const Quat ahead = glm::quatLookAtLH(glm::normalize(rotateTarget), Up);
        rotation = Toward(rotation, ahead, most);
    }
    const float before = prevz;
    prevz = std::clamp(Toward(prevz, lean, most), -MaxLean, MaxLean);
    object().SetRotation(rotation * glm::angleAxis(glm::radians(prevz - before), Vec3(0, 0, 1)));
}

void Bird_flock::ChangeAnimation() {
    const float next = Pick(0, 1) < idleRatio ? 0 : Pick(animSpeedMinMax);
    if (next != currentAnim) {
        animator->SetFloat("flySpeed", next);
        // A glide has flySpeed 0, but a playback speed of 0 would freeze the animation, so it
        // plays at 1.
        animator->speed = next == 0 ? 1 : next;
    }
    currentAnim = next;
    changeAnim = Pick(changeAnimEveryFromTo);
    timeSinceAnim = 0;
    prevSpeed = speed;
    const float range = std::max(animSpeedMinMax.y - animSpeedMinMax.x, 0.001f);
    // Faster wing beats mean faster flight: in the span 0.8 to 1.6 a value of 1.2 lies halfway,
    // which gives 5.5 in the span 4 to 7. The minimum range prevents a division by zero.
    const float part = std::clamp((next - animSpeedMinMax.x) / range, 0.0f, 1.0f);
    speed = next == 0 ? idleSpeed : std::lerp(moveSpeedMinMax.x, moveSpeedMinMax.y, part);
}

Vec3 Bird_flock::ChangeDirection(const Vec3& position) {
    Vec3 way(0);
    const Vec3 center = flyingTarget ? flyingTarget->position() : position;
    const float distance = glm::distance(position, center);
    if (returnToBase) {
        // Drawn again at each call, so while the bird returns, the height it aims for changes
        // about every 0.2 seconds.
        const float offset = Pick(-randomBaseOffset, randomBaseOffset);
        if (homeTarget) randomizedBase = homeTarget->position() + Vec3(0, offset, 0);
        way = randomizedBase - position;
    } else if (distance > radiusMinMax.y) {
        way = center - position;
    } else if (distance < radiusMinMax.x) {
        way = position - center;
    } else {
        // Between the two radii the bird roams freely: any heading, but almost level, with y at
        // most about 0.065.
        const float heading = glm::radians(Pick(-180, 180));
        const float climb = glm::radians(Pick(-MaxClimb, MaxClimb));
        way = {std::cos(heading), std::sin(climb), std::sin(heading)};
    }
    const float length = glm::length(way);
    return length > 1e-5f ? way / length : Vec3(0);
}
