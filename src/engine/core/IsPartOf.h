#pragma once

#include "engine/core/SceneObject.h"

namespace engine {

// Whether an object is another one, or somewhere below it. Nothing is no part.
inline bool IsPartOf(const SceneObject* part, const SceneObject& whole) {
    while (part && part != &whole) {
        part = part->parent();
    }
    return part != nullptr;
}

} // namespace engine
