/*
 * Turns a box and a type into the cells of a footprint. AddBlock first asks FitsARoom whether the
 * block is small enough, then picks the shape for its type, and the shape functions append to the
 * caller's vector. Layer and Layers change a copy of the box, so a shape can be put together from
 * slices of it. AddBox adds nothing for a range whose end lies before its start, which blocks of a
 * single layer rely on.
 */
#include "data/rooms/TileGenerator.h"

#include <algorithm>
#include <cstdint>

using enum TileTypes;

namespace {

using Box = TileGenerator::Box;

constexpr std::int64_t LargestFootprint = 1 << 17; // more cells than the largest room has
constexpr int WallHeight = 8;

void AddBox(std::vector<Tile>& tiles, const Box& box, TileTypes type) {
    for (int y = box.y0; y <= box.y1; ++y) {
        for (int x = box.x0; x <= box.x1; ++x) {
            for (int z = box.z0; z <= box.z1; ++z) {
                tiles.push_back({x, y, z, type});
            }
        }
    }
}

Box Layer(Box box, int z) {
    box.z0 = box.z1 = z;
    return box;
}

Box Layers(Box box, int from, int to) {
    box.z0 = from;
    box.z1 = to;
    return box;
}

// Takes the foot from z0 and ignores z1: with z0 = 0, WALL_DOWN is at 0 and WALL at 1 to 7.
void AddWall(std::vector<Tile>& tiles, const Box& box) {
    for (int x = box.x0; x <= box.x1; ++x) {
        for (int y = box.y0; y <= box.y1; ++y) {
            tiles.push_back({x, y, box.z0, WALL_DOWN});
            for (int z = 1; z < WallHeight; ++z) {
                tiles.push_back({x, y, box.z0 + z, WALL});
            }
        }
    }
}

// Each column is one layer higher than the one before it, and stands on a cell of floor.
void AddStairs(std::vector<Tile>& tiles, const Box& box, TileTypes step, bool alongX,
               bool upwards) {
    // With x0 = 0, x1 = 2, z0 = 0, along x and upwards, the steps are at (x,z) = (0,0), (1,1) and
    // (2,2), with floor at (1,0) and (2,1). If not upwards, the lowest step is at x = 2.
    const int from = alongX ? box.x0 : box.y0;
    const int to = alongX ? box.x1 : box.y1;
    for (int i = 0; from + i <= to; ++i) {
        Box column = Layer(box, box.z0 + i);
        (alongX ? column.x0 : column.y0) = (alongX ? column.x1 : column.y1) =
            upwards ? from + i : to - i;
        if (i > 0) AddBox(tiles, Layer(column, column.z0 - 1), OBJECT_FLOOR);
        AddBox(tiles, column, step);
    }
}

bool FitsARoom(const Box& box, std::size_t already) {
    const auto side = [](int from, int to) {
        // Works in 64 bits and caps a side just above the limit, so the products below can't
        // overflow; a reversed range counts as 0.
        return std::clamp<std::int64_t>(std::int64_t(to) - from + 1, 0, LargestFootprint + 1);
    };
    // Walls and stairs don't use the box's height.
    const std::int64_t ground = side(box.x0, box.x1) * side(box.y0, box.y1);
    if (ground > LargestFootprint) return false;
    // At least eight layers are counted because a wall is that high even in a flat box: 4 by 4
    // cells in one layer count as 128.
    const auto height = std::max<std::int64_t>(WallHeight, side(box.z0, box.z1));
    constexpr int Far = 1 << 20; // keeps sums of coordinates in range
    const bool near = std::ranges::all_of(
        std::initializer_list<int>{box.x0, box.x1, box.y0, box.y1, box.z0, box.z1},
        [](int each) { return each > -Far && each < Far; });
    return near && ground * height + std::int64_t(already) <= LargestFootprint;
}

} // namespace

bool TileGenerator::AddBlock(std::vector<Tile>& tiles, const Box& box, TileTypes type) {
    if (!FitsARoom(box, tiles.size())) return false;
    switch (type) {
    case AUTO_SUSTAIN_DOWN:
        // With z0 = 0 and z1 = 2, OBJECT fills layers 0 and 1, and SUSTAIN_DOWN layer 2. With one
        // layer, this first range is empty.
        AddBox(tiles, Layers(box, box.z0, box.z1 - 1), OBJECT);
        AddBox(tiles, Layer(box, box.z1), SUSTAIN_DOWN);
        break;
    case AUTO_WALL:
        AddWall(tiles, box);
        break;
    case AUTO_SUSTAIN_UP:
        AddBox(tiles, Layer(box, box.z0), SUSTAIN_UP);
        AddBox(tiles, Layers(box, box.z0 + 1, box.z1), OBJECT);
        break;
    case AUTO_DOOR:
        AddBox(tiles, Layer(box, box.z0), OBJECT);
        AddBox(tiles, Layers(box, box.z0 + 1, box.z1), OBJECT_WALL);
        break;
    case AUTO_STAIRS_RIGHT:
        AddStairs(tiles, box, STAIR_RIGHT, true, true);
        break;
    case AUTO_STAIRS_LEFT:
        AddStairs(tiles, box, STAIR_LEFT, true, false);
        break;
    case AUTO_STAIRS_DOWN:
        AddStairs(tiles, box, STAIR_DOWN, false, true);
        break;
    case AUTO_STAIRS_UP:
        AddStairs(tiles, box, STAIR_UP, false, false);
        break;
    default:
        AddBox(tiles, box, type);
    }
    return true;
}
