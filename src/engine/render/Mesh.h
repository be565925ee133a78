#pragma once

#include "engine/core/Math.h"

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {

struct Vertex {
    Vec3 position{0};
    Vec3 normal{0, 1, 0};
    Vec2 uv{0}; // (0, 0) is the picture's top left
};

// Up to four bones of a vertex, by their index in the Skin; the weights add up to 255.
struct BoneWeights {
    std::array<std::uint8_t, 4> bones{};
    std::array<std::uint8_t, 4> weights{255, 0, 0, 0};
};

// Where each vertex goes when the shape is fully on.
struct BlendShape {
    std::string name;
    std::vector<Vec3> offsets;
};

// Which bones a mesh hangs on, and where it was when it was bound to them.
struct Skin {
    std::vector<std::string> bones;
    std::vector<Mat4> inverseBind;
    std::string rootBone;
};

// What a mesh is made of. Triangles are wound so that cross(b - a, c - a) points outwards.
struct MeshData {
    // The triangles of one material slot.
    struct Part {
        std::uint32_t firstIndex = 0, indexCount = 0;
    };

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Part> parts;          // none: everything is one part
    std::vector<BoneWeights> weights; // none, or one for each vertex
    std::vector<BlendShape> shapes;
};

// A shape that can be drawn, shared by reference and never changed.
class Mesh {
public:
    // Throws std::invalid_argument when the data does not fit together.
    explicit Mesh(MeshData data);
    Mesh(const Mesh&) = delete;
    Mesh& operator=(const Mesh&) = delete;

    const std::vector<Vertex>& vertices() const { return _data.vertices; }
    const std::vector<std::uint32_t>& indices() const { return _data.indices; }
    const std::vector<MeshData::Part>& parts() const { return _data.parts; }
    const std::vector<BoneWeights>& weights() const { return _data.weights; }
    const std::vector<BlendShape>& shapes() const { return _data.shapes; }
    const Bounds& bounds() const { return _bounds; }

    std::size_t boneCount() const { return _boneReach.size(); } // of those that move it

    // The box around what hangs on one bone, whatever its shapes do; null when nothing does.
    const Bounds* BoneReach(std::size_t bone) const {
        return bone < _boneReach.size() && _boneReach[bone] ? &*_boneReach[bone] : nullptr;
    }

    // Unique in the process: the renderer's key for its own copy.
    std::uint32_t id() const { return _id; }

private:
    MeshData _data;
    Bounds _bounds;
    std::vector<std::optional<Bounds>> _boneReach;
    std::uint32_t _id;
};

using MeshRef = std::shared_ptr<const Mesh>;

// A box with the given corners and flat sides, each with the whole picture on it.
MeshData BoxMesh(const Vec3& min, const Vec3& max);

// A square of the given size on the ground, facing up.
MeshData QuadMesh(const Vec2& size);

Bounds TransformBounds(const Mat4& matrix, const Bounds& bounds);

} // namespace engine
