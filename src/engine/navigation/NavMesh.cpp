/*
 * Turns triangles into a Detour navigation mesh and answers height and path queries on it. Build
 * passes the geometry through Recast, packs the polygons into a single Detour tile and gives that
 * to Of, which also takes the tile that Read makes from stored bytes. Save returns the bytes of
 * that tile. OnGround and FindPath both begin with Find, which looks for the polygon nearest to a
 * point. Detour's query reuses its search nodes between calls, so two threads must not search the
 * same mesh at once.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/assets/Assets.h"
#include "engine/core/ReadToEnd.h"

#include <DetourNavMesh.h>
#include <DetourNavMeshBuilder.h>
#include <DetourNavMeshQuery.h>
#include <Recast.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <stdexcept>
#include <utility>

namespace engine {

void NavMesh::FreeMesh::operator()(dtNavMesh* mesh) const {
    dtFreeNavMesh(mesh);
}

void NavMesh::FreeQuery::operator()(dtNavMeshQuery* query) const {
    dtFreeNavMeshQuery(query);
}

// Members go in reverse order, so the query is freed before the mesh that it points to.
NavMesh::~NavMesh() = default;

namespace {

// A polygon flag. Detour's default filter skips polygons that have no flag set.
constexpr unsigned short Walkable = 1;
constexpr int MaxCells = 2500; // along one side of the ground
constexpr int MaxWay = 512;    // polygons and corners of one path

// Recast's objects have to go back through its own free functions. This makes such a function the
// deleter of a unique_ptr.
template<class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* object) const { Free(object); }
};
template<class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, Free>>;

// Translates the walker's size from world units into cells. It reads the points as a flat row of
// floats, so there must be at least one point, and Vec3 must be three floats without padding.
rcConfig MakeConfig(const NavGeometry& geometry, const NavWalker& walker) {
    rcConfig config{};
    rcCalcBounds(&geometry.points[0].x, int(geometry.points.size()), config.bmin, config.bmax);
    const float side = std::max(config.bmax[0] - config.bmin[0], config.bmax[2] - config.bmin[2]);
    // Half a radius per cell, but coarser for large places to limit memory and time. A radius of
    // 0.2 gives cells of 0.1 up to a side of 250; a side of 1000 gives 0.4.
    config.cs = std::max(walker.radius / 2, side / MaxCells);
    config.ch = 0.02f; // height of a cell: how exactly feet meet the ground
    config.walkableSlopeAngle = walker.slope;
    // Height and radius are rounded up and the climb down, so that rounding never lets a walker
    // through where he doesn't fit. With cells of 0.02, a height of 1 is 50 cells, and a climb of
    // 0.31 is 15.
    config.walkableHeight = int(std::ceil(walker.height / config.ch));
    config.walkableClimb = int(walker.climb / config.ch);
    config.walkableRadius = int(std::ceil(walker.radius / config.cs));
    config.maxEdgeLen = int(12 / config.cs);
    config.maxSimplificationError = 1.3f;
    // Areas are counted in cells: with cells of 0.1, 64 of them cover 0.64 square units. Isolated
    // regions smaller than this are dropped.
    config.minRegionArea = 8 * 8;
    config.mergeRegionArea = 20 * 20;
    // Detour refuses polygons with more corners than this.
    config.maxVertsPerPoly = DT_VERTS_PER_POLYGON;
    config.detailSampleDist = 6 * config.cs;
    config.detailSampleMaxError = config.ch;
    rcCalcGridSize(config.bmin, config.bmax, config.cs, &config.width, &config.height);
    return config;
}

// The ground as polygons, in Recast's usual steps: rasterise, filter, shrink by the walker's
// radius, divide into regions, outline them.
bool MakePolygons(const NavGeometry& geometry, const rcConfig& config, rcPolyMesh& polygons,
                  rcPolyMeshDetail& detail) {
    rcContext context(false);
    const float* points = &geometry.points[0].x;
    const int pointCount = int(geometry.points.size());
    const int triangleCount = int(geometry.indices.size() / 3);

    std::vector<unsigned char> areas(std::size_t(triangleCount), 0);
    // Triangles that are too steep keep area 0, which is not walkable. They are still rasterised
    // below, so they stand in the way as obstacles.
    rcMarkWalkableTriangles(&context, config.walkableSlopeAngle, points, pointCount,
                            geometry.indices.data(), triangleCount, areas.data());

    Owned<rcHeightfield, rcFreeHeightField> solid(rcAllocHeightfield());
    if (!rcCreateHeightfield(&context, *solid, config.width, config.height, config.bmin,
                             config.bmax, config.cs, config.ch) ||
        !rcRasterizeTriangles(&context, points, pointCount, geometry.indices.data(), areas.data(),
                              triangleCount, *solid, config.walkableClimb)) {
        return false;
    }
    // The order matters: this filter makes low obstacles such as kerbs walkable and could undo
    // what the next one does, which removes ledges above a drop. The last one removes places
    // without enough headroom.
    rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *solid);
    rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *solid);
    rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *solid);

    Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    // Each step works on the result of the ones before it, and the first failure ends the chain.
    // Eroding by the radius comes before the regions, so that paths can later treat the walker as
    // a point. The detail mesh at the end gives the flat polygons back the heights of the ground.
    return rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *solid,
                                     *open) &&
           rcErodeWalkableArea(&context, config.walkableRadius, *open) &&
           rcBuildDistanceField(&context, *open) &&
           rcBuildRegions(&context, *open, 0, config.minRegionArea, config.mergeRegionArea) &&
           rcBuildContours(&context, *open, config.maxSimplificationError, config.maxEdgeLen,
                           *contours) &&
           rcBuildPolyMesh(&context, *contours, config.maxVertsPerPoly, polygons) &&
           rcBuildPolyMeshDetail(&context, polygons, *open, config.detailSampleDist,
                                 config.detailSampleMaxError, detail);
}

} // namespace

std::shared_ptr<const NavMesh> NavMesh::Build(const NavGeometry& geometry,
                                              const NavWalker& walker) {
    if (geometry.indices.size() < 3) return nullptr;
    const rcConfig config = MakeConfig(geometry, walker);
    Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
    Owned<rcPolyMeshDetail, rcFreePolyMeshDetail> detail(rcAllocPolyMeshDetail());
    if (!MakePolygons(geometry, config, *polygons, *detail)) return nullptr;
    // Recast leaves the flags at 0, and with those no query would find any ground.
    std::fill_n(polygons->flags, polygons->npolys, Walkable);

    dtNavMeshCreateParams params{};
    params.verts = polygons->verts;
    params.vertCount = polygons->nverts;
    params.polys = polygons->polys;
    params.polyAreas = polygons->areas;
    params.polyFlags = polygons->flags;
    params.polyCount = polygons->npolys;
    params.nvp = polygons->nvp;
    params.detailMeshes = detail->meshes;
    params.detailVerts = detail->verts;
    params.detailVertsCount = detail->nverts;
    params.detailTris = detail->tris;
    params.detailTriCount = detail->ntris;
    // These three are in world units, unlike the cell counts in the config.
    params.walkableHeight = walker.height;
    params.walkableRadius = walker.radius;
    params.walkableClimb = walker.climb;
    std::copy_n(polygons->bmin, 3, params.bmin);
    std::copy_n(polygons->bmax, 3, params.bmax);
    params.cs = config.cs;
    params.ch = config.ch;
    params.buildBvTree = true;

    unsigned char* data = nullptr;
    int size = 0;
    // This also fails when no polygons are left, which is how ground without a place to stand ends
    // up as null. On success, the data belongs to Of.
    return dtCreateNavMeshData(&params, &data, &size) ? Of(data, size) : nullptr;
}

std::shared_ptr<const NavMesh> NavMesh::Of(unsigned char* tile, int size) {
    std::shared_ptr<NavMesh> result(new NavMesh);
    result->_mesh.reset(dtAllocNavMesh());
    result->_query.reset(dtAllocNavMeshQuery());
    // With this flag, Detour frees the tile together with the mesh. If init fails, it hasn't taken
    // the tile over, so it is freed here.
    if (dtStatusFailed(result->_mesh->init(tile, size, DT_TILE_FREE_DATA))) {
        dtFree(tile);
        return nullptr;
    }
    // The number of nodes that one search may use, 2048. A search that runs out of them ends with
    // the best partial path.
    if (dtStatusFailed(result->_query->init(result->_mesh.get(), 4 * MaxWay))) return nullptr;
    return result;
}

std::vector<std::uint8_t> NavMesh::Save() const {
    // Detour's getTile is public only in its const form, and a unique_ptr gives non-const access
    // even in a const method. Tile 0 is the only one.
    const dtMeshTile& tile = *std::as_const(*_mesh).getTile(0);
    return {tile.data, tile.data + tile.dataSize};
}

std::shared_ptr<const NavMesh> NavMesh::Read(std::vector<std::uint8_t> bytes) {
    // Detour reads the header first, so there must be at least that many bytes.
    if (bytes.size() < sizeof(dtMeshHeader)) throw std::runtime_error("is no ground");
    // Of passes the memory on to Detour, which releases it with dtFree; it has to come from
    // dtAlloc.
    auto* tile = static_cast<unsigned char*>(dtAlloc(bytes.size(), DT_ALLOC_PERM));
    std::ranges::copy(bytes, tile);
    auto mesh = Of(tile, int(bytes.size()));
    if (!mesh) throw std::runtime_error("is no ground");
    return mesh;
}

static std::shared_ptr<void> ReadGround(const std::filesystem::path& path, const std::string&) {
    std::ifstream stream(path, std::ios::binary);
    // A pointer to const doesn't convert to shared_ptr<void>.
    return std::const_pointer_cast<NavMesh>(
        NavMesh::Read(ReadToEnd<std::vector<std::uint8_t>>(stream)));
}
ENGINE_ASSET(NavMesh, "ground", ReadGround);

namespace {

struct Place {
    dtPolyRef polygon = 0;
    Vec3 point{0};
};

// Searches a box that extends by `reach` from the point in both directions of each axis. If there
// is no ground in it, the polygon stays 0, which callers have to check before they use the point.
Place Find(const dtNavMeshQuery& query, const Vec3& point, float reach) {
    const dtQueryFilter everywhere;
    const Vec3 box(reach);
    Place place;
    // Beyond this, tile numbers don't fit into an int: on ARM, Detour would search forever.
    constexpr float Farthest = 1e6f;
    if (!glm::all(glm::lessThan(glm::abs(point), Vec3(Farthest)))) return place; // also for NaN
    query.findNearestPoly(&point.x, &box.x, &everywhere, &place.polygon, &place.point.x);
    return place;
}

} // namespace

Vec3 NavMesh::OnGround(const Vec3& point) const {
    const Place place = Find(*_query, point, 1);
    Vec3 ground = point;
    // Only the height changes. If the point isn't above or below the polygon found, Detour reports
    // no height, and the point comes back as it was.
    if (place.polygon) _query->getPolyHeight(place.polygon, &point.x, &ground.y);
    return ground;
}

std::vector<Vec3> NavMesh::FindPath(const Vec3& from, const Vec3& to) const {
    constexpr float Reach = 4;
    const dtQueryFilter everywhere;
    const Place start = Find(*_query, from, Reach);
    const Place end = Find(*_query, to, Reach);
    if (!start.polygon || !end.polygon) return {};

    std::array<dtPolyRef, MaxWay> polygons;
    int polygonCount = 0;
    _query->findPath(start.polygon, end.polygon, &start.point.x, &end.point.x, &everywhere,
                     polygons.data(), &polygonCount, MaxWay);
    if (polygonCount == 0) return {};
    Vec3 goal = end.point;
    // The search ended early, because the goal is cut off or a limit was reached. The last polygon
    // is then the nearest one found, and the path leads to its point closest to the goal.
    if (polygons[std::size_t(polygonCount - 1)] != end.polygon) {
        _query->closestPointOnPoly(polygons[std::size_t(polygonCount - 1)], &end.point.x, &goal.x,
                                   nullptr);
    }
    std::vector<Vec3> corners(MaxWay);
    int cornerCount = 0;
    // Pulls the path tight through the polygons, which leaves corners where it has to bend. Across
    // open ground, even ten polygons give just two: start and goal. The start was moved onto the
    // mesh by Find, and NavAgent::FindWay relies on that.
    _query->findStraightPath(&start.point.x, &goal.x, polygons.data(), polygonCount, &corners[0].x,
                             nullptr, nullptr, &cornerCount, MaxWay);
    corners.resize(std::size_t(cornerCount));
    return corners;
}

} // namespace engine
