#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

#include <random>

namespace engine {
class Animator;
class Mover;
} // namespace engine

// Flies a bird around a place, for the eye alone, or home to a perch. Beside an Animator, whose
// number "flySpeed" is 0 while it glides, and a Mover.
class Bird_flock final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    float idleSpeed = 4, turnSpeed = 60; // units and degrees per second
    float switchSeconds = 3;             // from one speed to the next
    float idleRatio = 0.4f;              // how often it glides
    engine::Vec2 animSpeedMinMax{0.8f, 1.6f}, moveSpeedMinMax{4, 7};
    engine::Vec2 changeAnimEveryFromTo{2, 6}, changeTargetEveryFromTo{2, 5}; // seconds
    engine::Ref<engine::SceneObject> homeTarget, flyingTarget;
    engine::Vec2 radiusMinMax{5, 20}; // from flyingTarget
    engine::Vec2 yMinMax{0, 30};      // it keeps 10 away from both
    bool returnToBase = false;
    float randomBaseOffset = 5;
    float delayStart = 0; // seconds; negative: it is flying already

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    void Fly(float seconds);
    bool Land(); // true: it sits
    void ChangeAnimation();
    engine::Vec3 ChangeDirection(const engine::Vec3& position);
    void Turn(float seconds);
    float Pick(float low, float high);
    float Pick(const engine::Vec2& span) { return Pick(span.x, span.y); }

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Mover> body;
    float changeTarget = 0, changeAnim = 0; // seconds left
    float timeSinceAnim = 0;
    float currentAnim = 0, prevSpeed = 0, speed = 0;
    float prevz = 0; // how far it leans into the curve, in degrees
    float turnSpeedBackup = 0;
    engine::Vec3 rotateTarget{0}, randomizedBase{0};
    std::minstd_rand _random{std::random_device{}()};
};
