#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/render/Material.h"

namespace engine {

// Shines along its object's forward direction on everything. The first one in a scene is the key
// light, which casts the shadows. The second is the fill light, which brightens the dark sides.
class DirectionalLight : public Component {
public:
    void Fields(FieldList& f) override;

    Color color;
    float intensity = 1;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

// The background behind everything, and the light that comes from all around.
class Sky : public Component {
public:
    void Fields(FieldList& f) override;

    MaterialRef material;
    Color fromAbove{0.68f, 0.67f, 0.69f, 1}, fromBelow{0.64f, 0.59f, 0.57f, 1};
    float shadow = 0.45f;    // how much light a shadow takes away, 0..1
    float farShadow = 0.45f; // a factor on `shadow` for shadows from far above

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
