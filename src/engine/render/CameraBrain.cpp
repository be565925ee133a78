/*
 * Copies the view of the leading virtual camera to the object and its Camera, once all have had
 * their regular update. A change of leader picks a blend and starts its clock; each later update
 * mixes the view shown at the change with the new camera's current view, so the blend follows a
 * moving target.
 */
#include "engine/render/CameraBrain.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Stage.h"

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(CameraBrain);

void CameraBrain::Fields(FieldList& f) {
    f("blendSeconds", blendSeconds);
}

Camera* CameraBrain::outputCamera() const {
    return GetComponent<Camera>();
}

void CameraBrain::ChangeTo(VirtualCamera& camera) {
    const auto isTheWay = [&](const Blend& blend) {
        return _active && blend.from == _active->object().name() &&
               blend.to == camera.object().name();
    };
    const auto custom = std::ranges::find_if(customBlends, isTheWay);
    _blend = custom == customBlends.end() ? Blend{.seconds = blendSeconds} : *custom;
    _blended = _active ? 0 : _blend.seconds; // the first view is shown without a blend
    // Starts from what is shown now, so a change in the middle of a blend doesn't jump.
    _from = _shown;
    _active = &camera;
}

void CameraBrain::OnLateUpdate() {
    const auto& cameras = world().System<Stage>().virtualCameras;
    // Among equal priorities the first in the list wins.
    const auto first = std::ranges::max_element(cameras, {}, &VirtualCamera::priority);
    Camera* output = outputCamera();
    if (first == cameras.end() || !output) return;
    if (*first != _active.get()) ChangeTo(**first);

    _shown = _active->CurrentView();
    // A blend of 0 seconds never gets in here, so nothing is divided by zero. Half a second into a
    // blend of 2, the ease is evaluated at 0.25.
    if (_blended < _blend.seconds) {
        _blended += world().deltaTime();
        const float t = Evaluate(_blend.ease, std::min(_blended / _blend.seconds, 1.0f));
        _shown.position = glm::mix(_from.position, _shown.position, t);
        _shown.rotation = glm::slerp(_from.rotation, _shown.rotation, t);
        _shown.fieldOfView = glm::mix(_from.fieldOfView, _shown.fieldOfView, t);
    }
    object().SetPosition(_shown.position);
    object().SetRotation(_shown.rotation);
    output->fieldOfView = _shown.fieldOfView;
}

} // namespace engine
