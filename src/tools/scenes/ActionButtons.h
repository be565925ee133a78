#pragma once

#include "engine/core/Callback.h"

#include <vector>

namespace engine {
class SceneObject;
}

// Something that a developers' scene can do, and the name of its button.
struct Action {
    const char* name;
    engine::Callback<void()> act;
};

// Adds a button for each action to `column`, one below the other (templates/Actions.xml).
void AddButtons(engine::SceneObject& column, const std::vector<Action>& actions);
