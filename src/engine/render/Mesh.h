#pragma once

#include "engine/core/Math.h"

#include <array>
#include <cstdint>
#include <memory>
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

// How far each vertex is moved when the shape's weight is 1.
struct BlendShape {
    std::string name;
    std::vector<Vec3> offsets;
};

// The bones that move a mesh, with the inverse of each one's matrix when the mesh was bound.
struct Skin {
    std::vector<std::string> bones;
    std::vector<Mat4> inverseBind;
    std::string rootBone;
};

// The data of a mesh. Triangles are wound so that cross(b - a, c - a) points outwards.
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

    // A bone that moves some of the vertices: most clothes need only a few of their skin's bones.
    struct Bone {
        std::uint8_t number; // in the skin
        Bounds reach;        // the box around these vertices, with any blend shapes
    };
    const std::vector<Bone>& bones() const { return _bones; } // by number

    // Unique in the process: the renderer's key for its own copy.
    std::uint32_t id() const { return _id; }

private:
    MeshData _data;
    Bounds _bounds;
    std::vector<Bone> _bones;
    std::uint32_t _id;
};

using MeshRef = std::shared_ptr<const Mesh>;

// A box with the given corners and flat sides, each with the whole picture on it.
MeshData BoxMesh(const Vec3& min, const Vec3& max);

// A rectangle of the given size on the ground, facing up.
MeshData QuadMesh(const Vec2& size);

Bounds TransformBounds(const Mat4& matrix, const Bounds& bounds);

} // namespace engine
