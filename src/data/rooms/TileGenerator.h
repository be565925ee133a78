#pragma once

#include "data/rooms/Tile.h"

// Expands one block of a catalog's footprint text (a box and a type) into cells. Supports, walls,
// doors and stairs get their own shapes; any other type fills the box.
struct TileGenerator {
    struct Box {
        int x0, x1, y0, y1, z0, z1; // all inclusive
    };

    // Appends the block's cells. Returns false, and adds nothing, if no room could hold the block.
    static bool AddBlock(std::vector<Tile>& tiles, const Box& box, TileTypes type);
};
