#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// Marks an object that walks or flies through the scene: triggers notice its colliders. While it
// has a velocity it moves by itself.
class Mover final : public Component {
public:
    void Fields(FieldList& f) override;

    Vec3 velocity{0}; // units per second

private:
    void OnUpdate() override;
};

} // namespace engine
