#pragma once

#include "engine/core/Component.h"

namespace engine {

// The soft shade at the foot of its object, for what is too slender to throw a shadow: trunks and
// posts. Figures have theirs without it.
class GroundShade : public Component {
public:
    void Fields(FieldList& f) override;

    float radius = 0.5f; // in the object's own units

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
