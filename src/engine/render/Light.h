#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/render/Material.h"

namespace engine {

// Shines along its object's forward direction on everything. The first one in a scene is the key
// light and casts the shadows, the second fills them.
class DirectionalLight : public Component {
public:
    void Fields(FieldList& f) override;

    Color color;
    float intensity = 1;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

// What is behind everything, and the light that comes from all around.
class Sky : public Component {
public:
    void Fields(FieldList& f) override;

    MaterialRef material;
    Color fromAbove{0.68f, 0.67f, 0.69f, 1}, fromBelow{0.64f, 0.59f, 0.57f, 1};
    float shadow = 0.45f;    // how much the shade takes away, 0..1
    float farShadow = 0.45f; // the part of it that is left of what is storeys above

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
