#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Collider;
}

// Ground on which avatars walk more slowly. Needs a trigger on its object.
class ForestSlowAvatarSpeed final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("_minSpeed", _minSpeed)("_maxSpeed", _maxSpeed);
    }

protected:
    void OnCreated() override;

private:
    void Enter(engine::Collider& who);
    void Leave(engine::Collider& who);

    float _minSpeed = 3, _maxSpeed = 8; // units per second: on this ground, and elsewhere
};
