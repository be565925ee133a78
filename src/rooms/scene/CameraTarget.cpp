#include "rooms/scene/CameraTarget.h"

ENGINE_COMPONENT(CameraTarget);

void CameraTarget::OnUpdate() {
    if (!targetPosition) return;
    object().SetPosition(glm::mix(object().position(), targetPosition->position(), speed));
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
