#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

// Makes its object grow and shrink between two sizes, like breathing.
class Qelm_CanvasScalerSine : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnUpdate() override;

private:
    engine::Vec3 MinScale{1}, MaxScale{1.2f};
    float Speed = 1; // radians a second
};
