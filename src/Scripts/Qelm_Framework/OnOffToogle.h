#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <vector>

namespace engine {
class Camera;
}

// Switches objects of the world on while its box collider is in sight, and off while it is not. It
// looks only every few frames, each one at its own turn.
class OnOffToogle : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    void ControlClipping();
    bool IsInView() const;

    std::vector<engine::Ref<engine::SceneObject>> _actorsToToogle;
    engine::Ref<engine::Camera> _cam;
    std::vector<engine::Vec3> _corners; // of the box, where it stood at the start
    int _toogleState = -1;              // 1: on, 0: off, -1: never looked
    int _counter = 0;
    int _delayCounter = 1;
};
