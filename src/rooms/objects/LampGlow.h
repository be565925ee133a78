#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <utility>

namespace engine {
class MeshRenderer;
}

// Imitates the light that a lamp throws on the wall and floor around it: a soft disc in front of
// the shining part, in the colour of its shade, that always faces the camera.
class LampGlow : public engine::Component {
public:
    // `light`: the lamp's part that shines.
    static void Show(engine::SceneObject& lamp, const engine::MeshRenderer& light, bool on);

protected:
    void OnLateUpdate() override;

private:
    void Wear(const engine::MeshRenderer& light);

    engine::Vec3 _middle{0};      // the light's centre, in the lamp's space
    engine::Vec3 _along{1, 0, 0}; // the direction of its longest side, in the lamp's space
    float _radius = 0, _stretch = 1;
    // The glow's position and the lamp's rotation when the glow was last placed. While both stay
    // the same, there is nothing to do.
    std::pair<engine::Vec3, engine::Quat> _pose;
};
