#pragma once

#include "engine/core/Math.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;

namespace engine {

// Triangles in the world, wound so that cross(b - a, c - a) points out of the ground.
struct NavGeometry {
    std::vector<Vec3> points;
    std::vector<int> indices;
};

// Who is to walk: where they fit and what they can climb decides where there is ground.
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

    // As a file holds it, so that a large place need not be worked out at every visit. It can be
    // read where the processor orders bytes alike.
    std::vector<std::uint8_t> Save() const;
    static std::shared_ptr<const NavMesh> Read(std::vector<std::uint8_t> bytes); // throws

    // The ground nearest to a point; nothing when it is farther than `reach`.
    std::optional<Vec3> Nearest(const Vec3& point, float reach = 2) const;

    // The same place at the height of the ground there.
    Vec3 OnGround(const Vec3& point) const;

    // The corners of the shortest way, from start to end. When the goal cannot be reached the way
    // leads as near to it as possible; without ground at either end it is empty.
    std::vector<Vec3> FindPath(const Vec3& from, const Vec3& to) const;

private:
    NavMesh() = default;
    static std::shared_ptr<const NavMesh> Of(unsigned char* tile, int size); // takes the tile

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
