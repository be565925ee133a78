#pragma once

#include "engine/animation/Clip.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SceneObject;
class World;

// A model file in memory: named nodes with their meshes, and the movements that belong to them.
// The first node is the root; it carries the model's key. Shared, and instantiated as often as
// needed.
struct Model {
    struct Node {
        std::string name;
        int parent = -1; // always an earlier node
        bool active = true;
        Vec3 position{0};
        Quat rotation{1, 0, 0, 0};
        Vec3 scale{1};
        MeshRef mesh;
        std::shared_ptr<const Skin> skin;
        std::vector<MaterialRef> materials; // one for each part of the mesh
        std::vector<float> shapeWeights;
        float shade = 0; // the radius of a GroundShade; 0: none
    };

    std::vector<Node> nodes;
    std::vector<ClipRef> clips;

    ClipRef FindClip(std::string_view name) const; // null: none of that name

    // Builds the nodes as scene objects with their renderers. All instances share the model's
    // materials.
    SceneObject& Instantiate(World& world, SceneObject* parent = nullptr) const;
};

// Reads a binary glTF file. Throws std::exception when it is not one, or broken.
Model DecodeModel(std::span<const std::uint8_t> bytes, const std::string& key);

// The same from a file. If it is broken, returns the placeholder and writes one line to the log.
Model ReadModel(const std::filesystem::path& file, const std::string& key);

// Shown in place of a model that cannot be read: a checkered cube.
Model PlaceholderModel(const std::string& key);

} // namespace engine
