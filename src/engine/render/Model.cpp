/*
 * Turns a model's flat list of nodes into a tree of scene objects and looks up clips by name.
 * Instantiate walks the nodes once from front to back, which works because a parent stands before
 * its children, and AddRenderer equips each node that has a mesh. Bones are bound after that loop,
 * since a mesh may need bones that come later in the list.
 */
#include "engine/render/Model.h"

#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/GroundShade.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderFields.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <algorithm>

namespace engine {

ENGINE_ASSET(Model, "model",
             [](const std::filesystem::path& file,
                const std::string& key) -> std::shared_ptr<void> {
                 return std::make_shared<Model>(ReadModel(file, key));
             });

ClipRef Model::FindClip(std::string_view name) const {
    const auto found = std::ranges::find(
        clips, name, [](const ClipRef& clip) -> std::string_view { return clip->name; });
    return found == clips.end() ? nullptr : *found;
}

static void AddRenderer(const Model::Node& node, SceneObject& object) {
    if (!node.mesh) return;
    // Shape weights change the mesh as well, so a mesh with shapes gets the skinned renderer even
    // without a skin.
    const bool moves = node.skin || !node.mesh->shapes().empty();
    MeshRenderer& renderer =
        moves ? object.AddComponent<SkinnedMeshRenderer>() : object.AddComponent<MeshRenderer>();
    renderer.SetMesh(node.mesh);
    renderer.SetMaterials(node.materials);
    if (!moves) return;
    // The cast holds because `moves` chose this very type above.
    auto& skinned = static_cast<SkinnedMeshRenderer&>(renderer);
    skinned.SetSkin(node.skin);
    skinned.SetShapeWeights(node.shapeWeights);
}

// Needs at least one node, since the root takes its name from the first.
SceneObject& Model::Instantiate(World& world, SceneObject* parent) const {
    const std::string& name = nodes.front().name;
    SceneObject& root = parent ? parent->AddChild(name) : world.AddObject(name);
    // Runs parallel to `nodes`, so that a node's `parent` is also an index here. With the parents
    // -1, 0, 1 the third node goes below objects[1]. The root's -1 is not used as an index,
    // because the list is still empty then.
    std::vector<SceneObject*> objects;
    for (const Node& node : nodes) {
        SceneObject& object =
            objects.empty() ? root : objects[std::size_t(node.parent)]->AddChild(node.name);
        objects.push_back(&object);
        object.SetActive(node.active);
        object.SetLocalPosition(node.position);
        object.SetLocalRotation(node.rotation);
        object.SetLocalScale(node.scale);
        AddRenderer(node, object);
        if (node.shade > 0) object.AddComponent<GroundShade>().radius = node.shade;
    }
    // The model's own bones move the meshes, until Bind is called with another skeleton.
    for (auto* skinned : root.GetComponentsBelow<SkinnedMeshRenderer>(true))
        skinned->Bind(root);
    return root;
}

Model PlaceholderModel(const std::string& key) {
    // All placeholders share this cube, which is 0.4 wide and stands on the ground at y = 0.
    static const MeshRef cube =
        std::make_shared<Mesh>(BoxMesh(Vec3(-0.2f, 0, -0.2f), Vec3(0.2f, 0.4f, 0.2f)));
    auto material = std::make_shared<Material>();
    material->SetTexture("_BaseMap", std::make_shared<Texture>(PlaceholderImage()));
    Model model;
    model.nodes.push_back({.name = key});
    model.nodes.push_back(
        {.name = "placeholder", .parent = 0, .mesh = cube, .materials = {material}});
    return model;
}

} // namespace engine
