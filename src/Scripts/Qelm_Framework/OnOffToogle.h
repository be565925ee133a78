#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <vector>

namespace engine {
class Camera;
}

// Switches objects of the 3D world on while its own box collider is in sight, and off while it
// isn't. Each instance checks at a random rate of its own, at least every fourth frame.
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
    std::vector<engine::Vec3> _corners; // the box's corners in the world, taken at the start
    int _toogleState = -1;              // 1: on, 0: off, -1: not checked yet
    int _counter = 0;
    int _delayCounter = 1;
};
