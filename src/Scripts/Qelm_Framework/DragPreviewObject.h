#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "engine/ui/PointerEvents.h"

namespace engine {
class Canvas;
}

// Turns a 3D object like a turntable while a finger drags over this part of the screen. If the
// finger lifts while it moves, the object spins on for a moment.
class DragPreviewObject : public engine::Component, public engine::DragEvents {
public:
    void Fields(engine::FieldList& f) override;

    void SetObjectToDrag(engine::SceneObject* object) { _objectToDrag = object; }
    bool isDragging() const { return _isDragging; }

    // Turns the object around twice, to show it off.
    void RotateObjectBuyingEffect(float time, engine::Callback<void()> onComplete = {});

    void OnDragBegin(const engine::Pointer&) override;
    void OnDrag(const engine::Pointer& pointer) override;
    void OnDragEnd(const engine::Pointer&) override { _isDragging = false; }

protected:
    void OnUpdate() override;
    void OnDisabled() override;

private:
    void Turn(float degrees);

    engine::Ref<engine::SceneObject> _objectToDrag;
    float _rotSpeed = 0.6f; // degrees for each canvas unit that the finger moves
    bool _isDragging = false;
    float _moved = 0; // degrees, since the last frame
    float _speed = 0; // degrees a second
    engine::Tween _effect;
};
