#pragma once

#include "engine/core/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Model.h"

namespace engine {

// Scene files name materials, pictures, meshes and models by their keys. A mesh is "box" or "quad",
// one unit large, or the first one of a model.
bool ReadField(std::string_view text, MaterialRef& material);
bool ReadField(std::string_view text, TextureRef& texture);
bool ReadField(std::string_view text, MeshRef& mesh);
bool ReadField(std::string_view text, std::shared_ptr<Model>& model);

} // namespace engine
