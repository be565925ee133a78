#pragma once

#include "engine/core/SceneObject.h"

#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

class World;

// An error in a scene, panel or template file. Its text names the file and the line.
struct SceneError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Builds content/scenes/NAME.xml as the world's scene. The name may also be the path of any other
// file ("panels/Message.xml"), so that its author can look at it.
void BuildSceneFromFile(World& world, const std::string& name);

// The same for players: if the scene is broken, shows a sign instead of nothing, and still throws.
// A single panel is built without the classes that need objects outside of it.
void BuildSceneOrSign(World& world, const std::string& name);

// Makes the object of a panel or template file, named relative to content/ ("panels/Message.xml").
// Its hooks run before this returns, unless the file or a parent switches it off.
SceneObject& Instantiate(World& world, std::string_view file, SceneObject* parent = nullptr);

// The same from text, for tests and tools; `source` names it in errors.
SceneObject& InstantiateText(World& world, std::string_view xml, SceneObject* parent = nullptr,
                             std::string_view source = "text");

// A copy with everything that files can set; references among its parts lead to the copies. The
// copy is switched on if `active`, whatever the original is.
SceneObject& Clone(const SceneObject& original, SceneObject* parent, bool active = true);

} // namespace engine
