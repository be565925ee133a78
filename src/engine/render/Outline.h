#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// Draws a line around what can be seen of its object and everything below it, while it is enabled.
// Of several in the picture only the newest has its line.
class Outline : public Component {
public:
    void Fields(FieldList& f) override;

    Color color;
    float width = 1;    // 1 is a fine line, on any screen
    bool hangs = false; // on a wall, which its back may reach into

protected:
    void OnCreated() override;
    void OnDestroyed() override;
};

} // namespace engine
