#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// Draws a line around what can be seen of its object and everything below it, while it is enabled.
// If several outlines are in the picture, only the newest is drawn.
class Outline : public Component {
public:
    void Fields(FieldList& f) override;

    Color color;
    float width = 1;    // 1 is a fine line, on any screen
    bool hangs = false; // the object is on a wall, and its back may reach into the wall

protected:
    void OnCreated() override;
    void OnDestroyed() override;
};

} // namespace engine
