/*
 * Checks the data of a mesh once, then works out the box around it and the box that each bone can
 * move. The constructor checks first because the later steps read the first vertex and look up
 * weights and offsets by vertex number without further tests. The functions after it build simple
 * shapes from rectangular sides and carry a box through a matrix.
 */
#include "engine/render/Mesh.h"

#include <array>
#include <atomic>
#include <glm/common.hpp>
#include <glm/mat3x3.hpp>
#include <optional>
#include <stdexcept>

namespace engine {

static void Check(const MeshData& data) {
    const std::size_t count = data.vertices.size();
    if (count == 0 || data.indices.empty()) throw std::invalid_argument("a mesh without triangles");
    for (const std::uint32_t index : data.indices) {
        if (index >= count)
            throw std::invalid_argument("a triangle names a vertex that is not there");
    }
    for (const MeshData::Part& part : data.parts) {
        // The sum is widened first: in 32 bits, 4294967295 + 3 would wrap to 2 and pass, which a
        // 64-bit size_t prevents.
        if (part.indexCount % 3 ||
            std::size_t(part.firstIndex) + part.indexCount > data.indices.size())
            throw std::invalid_argument("a part reaches beyond the triangles");
    }
    if (!data.weights.empty() && data.weights.size() != count)
        throw std::invalid_argument("not every vertex has bones");
    for (const BlendShape& shape : data.shapes) {
        if (shape.offsets.size() != count)
            throw std::invalid_argument("a blend shape has another number of vertices");
    }
}

static void Widen(Bounds& bounds, const Vec3& point) {
    bounds = {glm::min(bounds.min, point), glm::max(bounds.max, point)};
}

Mesh::Mesh(MeshData data) : _data(std::move(data)) {
    static std::atomic<std::uint32_t> lastId = 0;
    // Ids start at 1, and the atomic counter keeps them distinct when several threads make meshes.
    _id = ++lastId;
    if (_data.parts.empty()) _data.parts = {{0, std::uint32_t(_data.indices.size())}};
    Check(_data);
    _bounds = {_data.vertices.front().position, _data.vertices.front().position};
    for (const Vertex& vertex : _data.vertices)
        Widen(_bounds, vertex.position);
    // A bone's number is a byte, so 256 places cover all of them. Those that stay empty move no
    // vertex.
    std::array<std::optional<Bounds>, 256> reach;
    for (std::size_t i = 0; i < _data.weights.size(); ++i) {
        // Adds up all offsets that go down and all that go up, which covers every mix of shapes
        // with weights from 0 to 1. A vertex at x = 1 with offsets -0.2, 0.5 and 0.1 reaches from
        // 0.8 to 1.6.
        Vec3 low = _data.vertices[i].position, high = low;
        for (const BlendShape& shape : _data.shapes) {
            low += glm::min(shape.offsets[i], Vec3(0));
            high += glm::max(shape.offsets[i], Vec3(0));
        }
        for (std::size_t k = 0; k < 4; ++k) {
            // An unused place still names a bone, often 0, which must not count as moving this
            // vertex.
            if (_data.weights[i].weights[k] == 0) continue;
            auto& bone = reach[_data.weights[i].bones[k]];
            if (!bone) bone = Bounds{low, high};
            Widen(*bone, low);
            Widen(*bone, high);
        }
    }
    for (std::size_t bone = 0; bone < reach.size(); ++bone)
        if (reach[bone]) _bones.push_back({std::uint8_t(bone), *reach[bone]});
}

// `right` and `up` are half the side's edges, from its centre. They must not be zero or parallel,
// or there is no normal. The triangles are wound to face the same way as cross(up, right).
static void AddSide(MeshData& mesh, const Vec3& center, const Vec3& right, const Vec3& up) {
    const auto first = std::uint32_t(mesh.vertices.size());
    const Vec3 normal = glm::normalize(glm::cross(up, right));
    for (const Vec2 uv : {Vec2(0, 0), Vec2(1, 0), Vec2(1, 1), Vec2(0, 1)}) {
        mesh.vertices.push_back(
            {center + right * (uv.x * 2 - 1) + up * (1 - uv.y * 2), normal, uv});
    }
    for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3})
        mesh.indices.push_back(first + corner);
}

MeshData BoxMesh(const Vec3& min, const Vec3& max) {
    const Vec3 c = (min + max) * 0.5f, h = (max - min) * 0.5f;
    const Vec3 x(h.x, 0, 0), y(0, h.y, 0), z(0, 0, h.z);
    MeshData mesh;
    // In each call cross(up, right) has to point away from the centre: z and x give +y for the
    // top, -z and x give -y for the bottom. Sides share no vertices, since their normals differ at
    // the corners.
    AddSide(mesh, c + y, x, z);
    AddSide(mesh, c - y, x, -z);
    AddSide(mesh, c - z, x, y);
    AddSide(mesh, c + z, -x, y);
    AddSide(mesh, c + x, z, y);
    AddSide(mesh, c - x, -z, y);
    return mesh;
}

MeshData QuadMesh(const Vec2& size) {
    MeshData mesh;
    AddSide(mesh, Vec3(0), Vec3(size.x / 2, 0, 0), Vec3(0, 0, size.y / 2));
    return mesh;
}

Bounds TransformBounds(const Mat4& matrix, const Bounds& bounds) {
    // The centre moves with the whole matrix, the half size only with its turning and scaling.
    // Absolute values add up the farthest corner on each axis: half sizes (2, 1, 1) turned by 45
    // degrees about y reach 0.707 * 2 + 0.707 * 1 = 2.12 along x.
    const Vec3 center = Vec3(matrix * Vec4(bounds.Center(), 1));
    const glm::mat3 m(matrix);
    const Vec3 half = bounds.Size() * 0.5f;
    const Vec3 reach = glm::abs(m[0]) * half.x + glm::abs(m[1]) * half.y + glm::abs(m[2]) * half.z;
    return {center - reach, center + reach};
}

} // namespace engine
