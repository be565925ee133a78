/*
 * Turns its object a little on each update, and holds the requested turn in a tween that the next
 * request can stop.
 */
#include "Scripts/Qelm_Framework/Qelm_RotateSceneObject.h"

#include "engine/core/Fields.h"

ENGINE_COMPONENT(Qelm_RotateSceneObject);

void Qelm_RotateSceneObject::Fields(engine::FieldList& f) {
    f("_vel", _vel);
}

void Qelm_RotateSceneObject::OnUpdate() {
    // The step ignores elapsed time: at the default _vel, 90 updates make a quarter turn.
    object().SetLocalRotation(object().localRotation() * engine::RotationFromEuler({0, 0, _vel}));
}

void Qelm_RotateSceneObject::RotateEffect(engine::Vec3 rotation, float time,
                                          engine::Callback<void()> onComplete) {
    _effect.Kill();
    _effect = engine::RotateTo(object(), object().localEuler() + rotation, time);
    _effect.SetEase(engine::Ease::InOutQuad).OnComplete(std::move(onComplete));
}
