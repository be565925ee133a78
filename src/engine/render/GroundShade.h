#pragma once

#include "engine/core/Component.h"

namespace engine {

// Draws a soft dark disc on the ground below its object, for things too slender or too small to
// cast a shadow, such as posts and cups. Skinned meshes get theirs without this component.
class GroundShade : public Component {
public:
    void Fields(FieldList& f) override;

    float radius = 0.5f; // in the object's own units

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
