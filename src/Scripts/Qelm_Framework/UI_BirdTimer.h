/*
 * Declares a time label that follows a target object. StartTimer gives it the target and the first
 * value; the owner passes later values to SetTime, since no method here counts down.
 */
#pragma once

#include "engine/core/Component.h"

#include <cstdint>

namespace engine {
class Camera;
class Label;
} // namespace engine

// A countdown that stays below an object of the world.
class UI_BirdTimer : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void StartTimer(std::int64_t milliseconds, engine::SceneObject& target);
    void SetTime(std::int64_t milliseconds); // 02:03:04, without whole days
    void Show() { SetOpen(true); }
    void Hide() { SetOpen(false); }

protected:
    void OnStarted() override;
    void OnLateUpdate() override;

private:
    void SetOpen(bool open);

    engine::Ref<engine::SceneObject> _container;
    engine::Ref<engine::Label> _txtTimer;
    // What Show and Hide asked for; the container can be inactive although this is true.
    bool _isOpen = false;
    engine::Ref<engine::SceneObject> _targetPosition;
    engine::Ref<engine::Camera> _camera;
};
