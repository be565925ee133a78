#pragma once

#include "engine/core/Math.h"

// The pointer of the current world: the first finger, or the mouse.
struct Qelm_InputFunctions {
    static engine::Vec2 mousePosition(); // pixels
    static bool GetMouseButtonDown();    // it went down in this frame
    static bool GetMouseButtonUp();
};
