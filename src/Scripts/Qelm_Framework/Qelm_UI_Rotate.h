#pragma once

#include "engine/core/Component.h"

// A spinner: turns its object on the canvas by `speed` degrees each frame.
class Qelm_UI_Rotate : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    float GetSpeed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }

protected:
    void OnUpdate() override;

private:
    float _speed = 1;
    float _angle = 0;
};
