#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

// Turns its object all the time, and on request by a given angle.
class Qelm_RotateSceneObject : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // Turns the object by `rotation` degrees. A new turn stops the last one without its callback.
    void RotateEffect(engine::Vec3 rotation, float time, engine::Callback<void()> onComplete);
    bool isInrotateEffect() const { return _effect.isActive(); }

protected:
    void OnUpdate() override;

private:
    float _vel = 1; // degrees a frame, about the object's forward axis
    engine::Tween _effect;
};
