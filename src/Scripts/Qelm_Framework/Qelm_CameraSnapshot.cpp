#include "Scripts/Qelm_Framework/Qelm_CameraSnapshot.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>

ENGINE_COMPONENT(Qelm_CameraSnapshot);

using engine::SceneObject;
using engine::Vec3;

static void Empty(SceneObject& container) {
    while (SceneObject* child = container.child(0)) {
        child->DestroyNow();
    }
}

void Qelm_CameraSnapshot::OnCreated() {
    _containerSnapshot = &object().AddChild("_containerSnapshot");
    _camera = GetComponent<engine::Camera>();
    if (!_camera) _camera = &object().AddComponent<engine::Camera>();
    _camera->SetEnabled(false); // it draws on demand only
    _camera->orthographic = true;
    _camera->clear = engine::CameraClear::Color;
    _camera->background = {0, 0, 0, 0};
    _camera->nearPlane = 0.1f;
    _camera->subject = _containerSnapshot;
}

engine::TextureRef Qelm_CameraSnapshot::TakeObjectSnapshot(SceneObject* object,
                                                           const Qelm_SnapshotPose& pose) {
    if (!object) return nullptr;
    AligntObjectForSnapshotOnCamera(*object, *_camera, *_containerSnapshot, pose);
    auto picture = std::make_shared<engine::Texture>(_camera->Snapshot(pose.width, pose.height));
    Empty(*_containerSnapshot);
    return picture;
}

void Qelm_CameraSnapshot::AligntObjectForSnapshotOnCamera(SceneObject& object,
                                                          engine::Camera& camera,
                                                          SceneObject& container,
                                                          const Qelm_SnapshotPose& pose) {
    const auto& box = Qelm_SceneObjectUtils::AddBoxCollider(object);
    const Vec3 center = box.center(), size = box.size();
    const float largest = std::max({size.x, size.y, size.z, 0.001f});
    // What is as deep as it is wide shows its corners when it is turned.
    const float ratio = size.x > 0 ? size.z / size.x : 0;
    const float room = ratio >= 0.8f && ratio <= 1.2f ? 1.2f : 1;
    camera.orthographicSize = largest * room / std::max(pose.sizeFactor, 0.001f);

    Empty(container);
    object.SetParent(&container.AddChild("model"));
    object.SetLocalPosition(-center);
    object.SetLocalRotation(engine::Quat(1, 0, 0, 0));
    container.SetPosition(camera.object().position() + pose.position);
    container.SetLocalEuler(pose.rotation);
    container.SetLocalScale(pose.scale);
}
