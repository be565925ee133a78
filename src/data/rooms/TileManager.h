#pragma once

#include "data/rooms/Tile.h"

#include <vector>

// What each type of cell means for placing and walking.
struct TileConfig {
    TileTypes type = TileTypes::EMPTY;

    // What may be directly below the lowest cells of an object; for hanging types, behind them.
    std::vector<TileTypes> tileRules;

    bool isFloor = false;  // avatars stand on it
    bool isCarpet = false; // marks the cell it lies in and takes none
    bool isWall = false;
    bool allowCarpet = false;  // a carpet may lie in it
    bool isLego = false;       // one supported cell carries the whole object
    bool isObjectWall = false; // hangs, and needs a wall behind it
    bool isStair = false;
    bool isWalkable = false;
    int orientation = 0;           // of stairs and chairs: right, down, left, up
    bool isEmptyForAvatar = false; // an avatar's body may be in it
    bool isSittable = false;
};

// The rules by type. A type without any answers no, 0 or null.
struct TileManager {
    static const TileConfig* Find(TileTypes type);

    static const std::vector<TileTypes>* GetCandidatesTyles(TileTypes type);
    static bool IsTileTypeFloor(TileTypes type);
    static bool IsTileTypeCarpet(TileTypes type);
    static bool AllowTileCarpet(TileTypes type);
    static bool IsTileTypeLego(TileTypes type);
    static bool IsTileTypeStair(TileTypes type);
    static bool IsTileWalkable(TileTypes type);
    static int GetTileTypeOrientation(TileTypes type);
    static bool IsTileEmptyForAvatar(TileTypes type);
    static bool IsTileSittable(TileTypes type);
    static bool IsTileTypeObjectWall(TileTypes type);

    // Where a stair or seat of that orientation is entered from, as an offset.
    static Tile GetTileBeforeStairTile(int orientation);

    static constexpr TileTypes orientationStairs[] = {TileTypes::STAIR_RIGHT, TileTypes::STAIR_DOWN,
                                                      TileTypes::STAIR_LEFT, TileTypes::STAIR_UP};
    static constexpr TileTypes orientationChairs[] = {TileTypes::CHAIR_RIGHT, TileTypes::CHAIR_DOWN,
                                                      TileTypes::CHAIR_LEFT, TileTypes::CHAIR_UP};
};
