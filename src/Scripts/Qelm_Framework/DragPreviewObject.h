#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "engine/ui/PointerEvents.h"

namespace engine {
class Canvas;
}

// Turns an object of the world under the finger that moves over this part of the screen, as if it
// stood on a turntable. What is let go in motion turns on for a moment.
class DragPreviewObject : public engine::Component, public engine::DragEvents {
public:
    void Fields(engine::FieldList& f) override;

    void SetObjectToDrag(engine::SceneObject* object) { _objectToDrag = object; }
    bool isDragging() const { return _isDragging; }

    // Two quick turns, to be admired.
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
    float _rotSpeed = 0.6f; // degrees for each unit of the canvas
    bool _isDragging = false;
    float _moved = 0; // degrees, since the last frame
    float _speed = 0; // degrees a second
    engine::Tween _effect;
};
