/*
 * Turns keys in scene files into shared assets of the current world; an asset that comes back null
 * makes the field unreadable.
 */
#include "engine/render/RenderFields.h"

#include "engine/assets/Assets.h"
#include "engine/core/World.h"

#include <algorithm>

namespace engine {

template<class T>
static std::shared_ptr<T> FindAsset(std::string_view key) {
    return World::Current().System<Assets>().Get<T>(key);
}

bool ReadField(std::string_view text, MaterialRef& material) {
    material = FindAsset<Material>(text);
    return material != nullptr;
}

bool ReadField(std::string_view text, TextureRef& texture) {
    texture = FindAsset<Texture>(text);
    return texture != nullptr;
}

bool ReadField(std::string_view text, std::shared_ptr<Model>& model) {
    model = FindAsset<Model>(text);
    return model != nullptr;
}

bool ReadField(std::string_view text, MeshRef& mesh) {
    // Made on the first call and shared from then on. These two names are checked first, so a
    // model with such a key can't be reached as a mesh.
    static const MeshRef box = std::make_shared<Mesh>(BoxMesh(Vec3(-0.5f), Vec3(0.5f)));
    static const MeshRef quad = std::make_shared<Mesh>(QuadMesh(Vec2(1)));
    if (text == "box" || text == "quad") {
        mesh = text == "box" ? box : quad;
        return true;
    }
    std::shared_ptr<Model> model;
    // On failure `mesh` keeps its old value, while the other overloads set theirs to null.
    if (!ReadField(text, model)) return false;
    const auto node =
        std::ranges::find_if(model->nodes, [](const auto& n) { return n.mesh != nullptr; });
    if (node != model->nodes.end()) mesh = node->mesh;
    return node != model->nodes.end();
}

} // namespace engine
