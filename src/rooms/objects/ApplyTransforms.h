#pragma once

#include "data/rooms/Tile.h"

namespace engine {
class SceneObject;
}

// Puts scene objects where the grid says.
struct ApplyTransforms {
    static void ApplyPosition(engine::SceneObject& object, const Tile& tile);
    static void ApplyRotation(engine::SceneObject& object, FlipTypes flip, float zRotation = 0);
};
