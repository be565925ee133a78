#include "rooms/scene/CameraTarget.h"

#include "engine/core/World.h"

#include <cmath>

ENGINE_COMPONENT(CameraTarget);

void CameraTarget::OnUpdate() {
    if (!targetPosition) return;
    const float part = 1 - std::pow(1 - speed, world().deltaTime() * FramesPerSecond);
    object().SetPosition(glm::mix(object().position(), targetPosition->position(), part));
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
