#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

// Turns its object for ever, and at a wish by a certain way.
class Qelm_RotateSceneObject : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // By that many degrees from where it is; a new turn ends the one before without its call.
    void RotateEffect(engine::Vec3 rotation, float time, engine::Callback<void()> onComplete);
    bool isInrotateEffect() const { return _effect.isActive(); }

protected:
    void OnUpdate() override;

private:
    float _vel = 1; // degrees a frame, about its forward axis
    engine::Tween _effect;
};
