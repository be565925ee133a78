#pragma once

#include <cstdint>
#include <unordered_map>

namespace engine {

class Mesh;

// The renderer's copies of meshes in graphics memory, made on first use and dropped when nothing
// has needed them for a while.
class GpuMeshes {
public:
    struct Entry {
        unsigned array = 0; // vertex array object; the renderer adds the per-instance attributes
        unsigned vertices = 0, indices = 0, weights = 0;
        unsigned shapes = 0; // texture: offsets of all blend shapes, one after the other
        std::uint32_t vertexCount = 0, shapeCount = 0;
        std::uint64_t lastUse = 0;
    };

    ~GpuMeshes();

    const Entry& Find(const Mesh& mesh);
    void EndFrame();

    static constexpr int kShapesWidth = 1024; // texels in a row

private:
    std::unordered_map<std::uint32_t, Entry> _entries;
    std::uint64_t _frame = 0;
};

} // namespace engine
