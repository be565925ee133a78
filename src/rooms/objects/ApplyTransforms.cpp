/*
 * Converts a tile to a position and a flip to a turn about the y axis, and sets them on the
 * object.
 */
#include "rooms/objects/ApplyTransforms.h"

#include "data/rooms/Matrix.h"
#include "engine/core/SceneObject.h"

void ApplyTransforms::ApplyPosition(engine::SceneObject& object, const Tile& tile) {
    object.SetPosition(Matrix::GetVector3FromTile(tile));
}

void ApplyTransforms::ApplyRotation(engine::SceneObject& object, FlipTypes flip, float zRotation) {
    // The flip's numeric value is the index into DEGREES, so the order of both must agree.
    const auto degrees = static_cast<float>(FlipUtils::DEGREES[static_cast<int>(flip)]);
    object.SetRotation(engine::RotationFromEuler({0, degrees, zRotation}));
}
