#pragma once

#include "engine/core/Math.h"

#include <cstdint>
#include <memory>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;

namespace engine {

// Triangles in the world, wound so that cross(b - a, c - a) points out of the ground.
struct NavGeometry {
    std::vector<Vec3> points;
    std::vector<int> indices;
};

// A walker's dimensions, and what he can climb. They decide where he can walk.
struct NavWalker {
    float radius = 0.2f;
    float height = 1;
    float climb = 0.3f; // the highest step
    float slope = 45;   // degrees
};

// The ground that can be walked on. Building it is slow for large places: it may run on any thread.
class NavMesh {
public:
    // Null when there is nowhere to stand.
    static std::shared_ptr<const NavMesh> Build(const NavGeometry& geometry,
                                                const NavWalker& walker = {});
    ~NavMesh();

    // The mesh as a file's contents, so that a large place needn't be computed at every visit. Only
    // processors with the same byte order can read it.
    std::vector<std::uint8_t> Save() const;
    static std::shared_ptr<const NavMesh> Read(std::vector<std::uint8_t> bytes); // throws

    // The point, raised or lowered to the ground there.
    Vec3 OnGround(const Vec3& point) const;

    // The corners of the shortest path, both ends included. If the goal can't be reached, the path
    // leads as near to it as possible. Without ground near either end it is empty.
    std::vector<Vec3> FindPath(const Vec3& from, const Vec3& to) const;

private:
    NavMesh() = default;
    static std::shared_ptr<const NavMesh> Of(unsigned char* tile, int size); // takes ownership

    struct FreeMesh {
        void operator()(dtNavMesh* mesh) const;
    };
    struct FreeQuery {
        void operator()(dtNavMeshQuery* query) const;
    };
    std::unique_ptr<dtNavMesh, FreeMesh> _mesh;
    std::unique_ptr<dtNavMeshQuery, FreeQuery> _query;
};

} // namespace engine
