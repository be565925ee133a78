#pragma once

#include "engine/core/SceneObject.h"

namespace engine {

// Whether `part` is `whole` or somewhere below it. Null is part of nothing.
inline bool IsPartOf(const SceneObject* part, const SceneObject& whole) {
    while (part && part != &whole) {
        part = part->parent();
    }
    return part != nullptr;
}

} // namespace engine
