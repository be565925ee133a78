#pragma once

#include "engine/core/Math.h"

// The pointer of the current world: the first finger that isn't held by a panel, or the mouse.
struct Qelm_InputFunctions {
    static engine::Vec2 mousePosition(); // pixels
    static bool GetMouseButtonDown();    // it went down in this frame
    static bool GetMouseButtonUp();

    // Ask this before reacting to a touch in the world: a touch on a panel must not go through it.
    static bool IsPointerOverInterface();
};
