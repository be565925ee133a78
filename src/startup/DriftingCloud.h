#pragma once

#include "engine/core/Component.h"

// Moves its picture slowly to the right, and lets it come back at the left of the screen.
class DriftingCloud : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnUpdate() override;

private:
    float _speed = 10; // canvas units a second
};
