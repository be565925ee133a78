#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// Draws a line around what can be seen of its object and everything below it, while it is enabled.
class Outline : public Component {
public:
    void Fields(FieldList& f) override;

    Color color;
    float width = 1;    // 1 is a fine line, on any screen
    bool hangs = false; // on a wall, which its back may reach into

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace engine
