#pragma once

#include "data/rooms/Tile.h"

#include <vector>

// The rules for placing objects and walking in one type of cell.
struct TileConfig {
    TileTypes type = TileTypes::EMPTY;

    // The types allowed directly below an object's lowest cells; for hanging types, behind them.
    std::vector<TileTypes> tileRules;

    bool isFloor = false;  // avatars stand on it
    bool isCarpet = false; // marks its cell, but doesn't fill it
    bool isWall = false;
    bool allowCarpet = false;  // a carpet may lie in it
    bool isLego = false;       // one supported cell carries the whole object
    bool isObjectWall = false; // hangs, and needs a wall behind it
    bool isStair = false;
    bool isWalkable = false;
    int orientation = 0;           // 0 to 3: right, down, left, up; only stairs and chairs use it
    bool isEmptyForAvatar = false; // an avatar's body may be in it
    bool isSittable = false;
};

// The rules by type. For a type without rules the answer is false, 0 or null.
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

    // The offset from a stair or seat of that orientation to the cell from which it is entered.
    static Tile GetTileBeforeStairTile(int orientation);

    static constexpr TileTypes orientationStairs[] = {TileTypes::STAIR_RIGHT, TileTypes::STAIR_DOWN,
                                                      TileTypes::STAIR_LEFT, TileTypes::STAIR_UP};
    static constexpr TileTypes orientationChairs[] = {TileTypes::CHAIR_RIGHT, TileTypes::CHAIR_DOWN,
                                                      TileTypes::CHAIR_LEFT, TileTypes::CHAIR_UP};
};
