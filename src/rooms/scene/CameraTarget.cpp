/*
 * Eases this object towards targetPosition at the speed that CameraSystem chooses; StopMoving and
 * SetDirectPosition close the gap at once, each from its own side.
 */
#include "rooms/scene/CameraTarget.h"

#include "engine/core/World.h"

#include <cmath>

ENGINE_COMPONENT(CameraTarget);

void CameraTarget::OnUpdate() {
    if (!targetPosition) return;
    // The last steps can't be seen, but each would have the whole picture drawn anew.
    constexpr float Invisible = 0.0005f;
    const engine::Vec3 from = object().position(), to = targetPosition->position();
    // At a speed of 0.05, a frame of 1/30 s covers 5% and one of 1/60 s about 2.5%, so the motion
    // is alike at every frame rate.
    const float part = 1 - std::pow(1 - speed, world().deltaTime() * FramesPerSecond);
    object().SetPosition(glm::distance(from, to) < Invisible ? to : glm::mix(from, to, part));
}

bool CameraTarget::IsMoving() const {
    return targetPosition &&
           glm::distance(object().position(), targetPosition->position()) > RANGE_STOP;
}

void CameraTarget::StopMoving() {
    if (targetPosition) targetPosition->SetPosition(object().position());
}

void CameraTarget::SetDirectPosition() {
    if (targetPosition) object().SetPosition(targetPosition->position());
}
