#pragma once

#include "data/rooms/Tile.h"

// Builds the footprints that are written as one block: boxes of one type, and supports, walls,
// doors and stairs.
struct TileGenerator {
    struct Box {
        int x0, x1, y0, y1, z0, z1; // all inclusive
    };

    // Appends the block's cells. False, and nothing added, when no room could hold it.
    static bool AddBlock(std::vector<Tile>& tiles, const Box& box, TileTypes type);
};
