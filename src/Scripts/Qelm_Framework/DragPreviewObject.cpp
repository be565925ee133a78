/*
 * Turns an object about its y axis by the distance dragged, then lets it spin on. OnDrag turns it
 * at once and also sums the degrees in _moved, from which OnUpdate derives a speed that fades
 * after release. The buying effect animates the same angles, so it clears the speed, and a new
 * drag ends it.
 */
#include "Scripts/Qelm_Framework/DragPreviewObject.h"

#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/ui/Canvas.h"

#include <cmath>

ENGINE_COMPONENT(DragPreviewObject);

void DragPreviewObject::Fields(engine::FieldList& f) {
    f.Optional("objectToDrag", _objectToDrag);
    f("_rotSpeed", _rotSpeed);
}

void DragPreviewObject::OnDragBegin(const engine::Pointer&) {
    _isDragging = true;
    _effect.Kill();
}

void DragPreviewObject::OnDrag(const engine::Pointer& pointer) {
    const auto* canvas = object().GetComponentInParents<engine::Canvas>();
    // At a canvas scale of 2, 100 units of pointer movement become 50, which turn the object by
    // -30 degrees at the default _rotSpeed.
    const float moved = pointer.delta.x / (canvas ? canvas->scaleFactor() : 1);
    Turn(-moved * _rotSpeed);
    _moved -= moved * _rotSpeed;
}

void DragPreviewObject::Turn(float degrees) {
    if (!_objectToDrag) return;
    const engine::Vec3 angles = _objectToDrag->localEuler();
    _objectToDrag->SetLocalEuler({angles.x, angles.y + degrees, angles.z});
}

void DragPreviewObject::OnUpdate() {
    const float seconds = world().deltaTime();
    if (_isDragging) {
        // Averages the old and the new speed: 60 before and 3 degrees in 0.02 s, which is 150,
        // give 105. A resting finger halves it each frame.
        if (seconds > 0) _speed = glm::mix(_speed, std::exchange(_moved, 0.0f) / seconds, 0.5f);
    } else if (std::abs(_speed) > 1) {
        Turn(_speed * seconds);
        // The exponential makes the decay independent of the frame rate; about 2% is left after a
        // second.
        _speed *= std::exp(-4 * seconds);
    }
}

void DragPreviewObject::OnDisabled() {
    _isDragging = false;
    _speed = _moved = 0;
}

void DragPreviewObject::RotateObjectBuyingEffect(float time, engine::Callback<void()> onComplete) {
    if (!_objectToDrag) return;
    _speed = 0;
    _effect.Kill();
    const engine::Vec3 turns(0, 720, 0);
    _effect = engine::RotateTo(*_objectToDrag, _objectToDrag->localEuler() + turns, time);
    _effect.SetEase(engine::Ease::InOutQuad).OnComplete(std::move(onComplete));
}
