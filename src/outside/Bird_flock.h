#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

#include <random>

namespace engine {
class Animator;
class Mover;
} // namespace engine

// Decoration: flies a bird around a place, or home to a perch. Its object needs a Mover and an
// Animator, whose parameter "flySpeed" is 0 while the bird glides.
class Bird_flock final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    float idleSpeed = 4, turnSpeed = 60; // units and degrees per second
    float switchSeconds = 3;             // how long a change of speed takes
    float idleRatio = 0.4f;              // the probability that the bird glides next
    engine::Vec2 animSpeedMinMax{0.8f, 1.6f}, moveSpeedMinMax{4, 7};
    engine::Vec2 changeAnimEveryFromTo{2, 6}, changeTargetEveryFromTo{2, 5}; // seconds
    engine::Ref<engine::SceneObject> homeTarget, flyingTarget;
    engine::Vec2 radiusMinMax{5, 20}; // how far it stays from flyingTarget
    engine::Vec2 yMinMax{0, 30};      // limits of y; the bird turns back 10 units before them
    bool returnToBase = false;
    float randomBaseOffset = 5;
    float delayStart = 0; // seconds before take-off; negative: it starts in flight

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    void Fly(float seconds);
    bool Land(); // true: the bird has landed
    void ChangeAnimation();
    engine::Vec3 ChangeDirection(const engine::Vec3& position);
    void Turn(float seconds);
    float Pick(float low, float high);
    float Pick(const engine::Vec2& span) { return Pick(span.x, span.y); }

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Mover> body;
    float changeTarget = 0, changeAnim = 0; // seconds until the next change
    float timeSinceAnim = 0;
    float currentAnim = 0, prevSpeed = 0, speed = 0;
    float prevz = 0; // how far it leans into the curve, in degrees
    float turnSpeedBackup = 0;
    engine::Vec3 rotateTarget{0}, randomizedBase{0};
    std::minstd_rand _random{std::random_device{}()};
};
