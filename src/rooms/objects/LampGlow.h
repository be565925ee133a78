#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <utility>

namespace engine {
class MeshRenderer;
}

// What a lamp throws on the wall and floor around it while it is on: a soft disc before its light,
// in the colour of its shade, that always faces the camera.
class LampGlow : public engine::Component {
public:
    // `light`: the lamp's part that shines.
    static void Show(engine::SceneObject& lamp, const engine::MeshRenderer& light, bool on);

protected:
    void OnLateUpdate() override;

private:
    void Wear(const engine::MeshRenderer& light);

    engine::Vec3 _middle{0}; // of the light, as seen from the lamp
    float _radius = 0;
    std::pair<engine::Vec3, engine::Quat> _pose; // its place, and how the lamp stands
};
