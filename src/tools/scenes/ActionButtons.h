#pragma once

#include "engine/core/Callback.h"

#include <vector>

namespace engine {
class SceneObject;
}

// What a developers' scene can do when somebody asks for it.
struct Action {
    const char* name;
    engine::Callback<void()> act;
};

// A button for each, called like the action, below one another in `column` (templates/Actions.xml).
void AddButtons(engine::SceneObject& column, const std::vector<Action>& actions);
