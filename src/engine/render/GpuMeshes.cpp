/*
 * Keeps copies of meshes in graphics memory, one Entry per mesh id. Find uploads a mesh through
 * Make when it is first asked for and stamps the entry with the current frame; EndFrame advances
 * that count and frees entries unused for more than kKeptFrames. The functions call OpenGL, so the
 * context must exist and be current, also when the destructor runs.
 */
#include "engine/render/GpuMeshes.h"

#include "engine/render/Device.h"
#include "engine/render/Mesh.h"

#include <GLES3/gl3.h>
#include <array>
#include <cmath>
#include <cstddef>
#include <vector>

namespace engine {

// A vertex as graphics memory holds it.
struct PackedVertex {
    Vec3 position;
    // Three bytes for the direction and one as filler, which keeps uv on a four-byte boundary.
    std::int8_t normal[4];
    Vec2 uv;
};

// Leaves the buffer bound, which Make relies on: Attribute refers to the bound array buffer, and
// the index buffer is recorded in the bound vertex array.
static unsigned MakeBuffer(GLenum target, const void* data, std::size_t size) {
    unsigned name = 0;
    glGenBuffers(1, &name);
    glBindBuffer(target, name);
    glBufferData(target, GLsizeiptr(size), data, GL_STATIC_DRAW);
    return name;
}

static void Attribute(unsigned index, int size, GLenum type, bool normalized, std::size_t stride,
                      std::size_t offset) {
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, size, type, normalized, GLsizei(stride),
                          reinterpret_cast<const void*>(offset));
}

// Lays the offsets of the shapes one after another, row by row. With n vertices, vertex v of shape
// s is texel s * n + v, counted across the rows.
static unsigned MakeShapes(const Mesh& mesh) {
    const std::size_t width = GpuMeshes::kShapesWidth;
    std::vector<Vec4> texels;
    for (const BlendShape& shape : mesh.shapes())
        for (const Vec3& offset : shape.offsets)
            texels.emplace_back(offset, 0);
    // Rounds up to whole rows: at a width of 1000, 2500 offsets would take 3 rows. The resize
    // fills the last row, since the upload reads full rows.
    const std::size_t height = (texels.size() + width - 1) / width;
    texels.resize(height * width);
    unsigned name = 0;
    glGenTextures(1, &name);
    // Uses the unit for blend shapes: DrawBatch binds it again, and the others keep their textures.
    glActiveTexture(GL_TEXTURE3);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, int(width), int(height));
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, int(width), int(height), GL_RGBA, GL_FLOAT,
                    texels.data());
    // OpenGL ES 3 cannot blend 32-bit float texels; with a linear filter the texture would count
    // as incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    return name;
}

// The vertices' bones, numbered as draw lists hold them: only those that the mesh uses.
static std::vector<BoneWeights> WeightsOf(const Mesh& mesh) {
    // Maps a bone's number in the skin to its place in the mesh's list: if the mesh uses bones 3
    // and 7, they become 0 and 1.
    std::array<std::uint8_t, 256> numbers{};
    for (std::size_t i = 0; i < mesh.bones().size(); ++i)
        numbers[mesh.bones()[i].number] = std::uint8_t(i);
    std::vector<BoneWeights> weights = mesh.weights();
    for (BoneWeights& each : weights)
        for (std::uint8_t& bone : each.bones)
            bone = numbers[bone];
    return weights;
}

static GpuMeshes::Entry Make(const Mesh& mesh) {
    std::vector<PackedVertex> packed;
    packed.reserve(mesh.vertices().size());
    for (const Vertex& vertex : mesh.vertices()) {
        // Signed bytes reach the shader divided by 127, so 1 is stored as 127 and comes back as 1.
        const Vec3 n = vertex.normal * 127.0f;
        packed.push_back({vertex.position,
                          {std::int8_t(std::lround(n.x)), std::int8_t(std::lround(n.y)),
                           std::int8_t(std::lround(n.z)), 0},
                          vertex.uv});
    }
    GpuMeshes::Entry entry{.vertexCount = std::uint32_t(packed.size()),
                           .shapeCount = std::uint32_t(mesh.shapes().size())};
    glGenVertexArrays(1, &entry.array);
    // Must be bound before the buffers and attributes below, because it records them.
    glBindVertexArray(entry.array);
    entry.vertices =
        MakeBuffer(GL_ARRAY_BUFFER, packed.data(), packed.size() * sizeof(PackedVertex));
    Attribute(0, 3, GL_FLOAT, false, sizeof(PackedVertex), offsetof(PackedVertex, position));
    Attribute(1, 4, GL_BYTE, true, sizeof(PackedVertex), offsetof(PackedVertex, normal));
    Attribute(2, 2, GL_FLOAT, false, sizeof(PackedVertex), offsetof(PackedVertex, uv));
    entry.indices = MakeBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.indices().data(),
                               mesh.indices().size() * sizeof(std::uint32_t));
    if (!mesh.weights().empty()) {
        const std::vector<BoneWeights> weights = WeightsOf(mesh);
        entry.weights =
            MakeBuffer(GL_ARRAY_BUFFER, weights.data(), weights.size() * sizeof(BoneWeights));
        // Bone numbers arrive as plain values, weights scaled so that 255 becomes 1.
        Attribute(3, 4, GL_UNSIGNED_BYTE, false, sizeof(BoneWeights), offsetof(BoneWeights, bones));
        Attribute(4, 4, GL_UNSIGNED_BYTE, true, sizeof(BoneWeights),
                  offsetof(BoneWeights, weights));
    }
    if (!mesh.shapes().empty()) entry.shapes = MakeShapes(mesh);
    return entry;
}

static void Free(const GpuMeshes::Entry& entry) {
    glDeleteVertexArrays(1, &entry.array);
    for (const unsigned buffer : {entry.vertices, entry.indices, entry.weights})
        if (buffer) glDeleteBuffers(1, &buffer);
    if (entry.shapes) glDeleteTextures(1, &entry.shapes);
}

GpuMeshes::~GpuMeshes() {
    for (const auto& [id, entry] : _entries)
        Free(entry);
}

const GpuMeshes::Entry& GpuMeshes::Find(const Mesh& mesh) {
    Entry& entry = _entries[mesh.id()];
    // A new entry has no vertex array yet, which marks it as not uploaded.
    if (!entry.array) entry = Make(mesh);
    entry.lastUse = _frame;
    return entry;
}

void GpuMeshes::EndFrame() {
    ++_frame;
    std::erase_if(_entries, [this](const auto& each) {
        // An entry last used in frame 0 is kept while the count is up to 600 and freed at 601.
        if (each.second.lastUse + kKeptFrames >= _frame) return false;
        Free(each.second);
        return true;
    });
}

} // namespace engine
