#pragma once

#include "engine/core/Component.h"

namespace engine {
class Animator;
}

// The bird that keeps a new player company: every few seconds it does something else.
class BirdControllerZaredoZaded : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void StartAnimation();
    void EndAnimation();

private:
    engine::Routine Play();

    engine::Ref<engine::Animator> _animator;
    engine::RoutineHandle _routine;
};
