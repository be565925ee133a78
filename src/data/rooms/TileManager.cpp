/*
 * Holds the placement and walking rules in one table and answers questions about a cell type from
 * it. The table is built on the first call of Find and isn't changed afterwards, so the pointers
 * that Find and GetCandidatesTyles give out stay valid while the program runs. The flags and the
 * orientation are read through Ask, which takes one field of the entry that Find returns. A new
 * type needs an entry in Table, or it counts as a type without rules.
 */
#include "data/rooms/TileManager.h"

#include <array>

using enum TileTypes;

namespace {

// An array indexed by type, since the grid looks up a config for each cell.
struct Table {
    std::array<TileConfig, 32> configs;
    // Marks the slots that were filled. WALL_LOCKED has no entry, and without this its default
    // config would be given out as rules.
    std::array<bool, 32> known{};

    Table() {
        const std::vector<TileTypes> onFloor{FLOOR, OBJECT_FLOOR};

        // Fields left out keep the defaults of TileConfig. The named fields must stay in the order
        // in which TileConfig declares them, or this doesn't compile.
        const std::vector<TileConfig> single{
            {.type = EMPTY,
             .tileRules = {EMPTY},
             .allowCarpet = true,
             .isWalkable = true,
             .isEmptyForAvatar = true},
            {.type = BLOCK, .tileRules = {BLOCK}},
            {.type = OBJECT, .tileRules = onFloor, .allowCarpet = true},
            {.type = BED, .tileRules = onFloor, .allowCarpet = true},
            {.type = SUSTAIN_DOWN, .tileRules = onFloor, .allowCarpet = true},
            {.type = SUSTAIN_UP,
             .tileRules = {FLOOR, OBJECT_FLOOR, SUSTAIN_DOWN},
             .allowCarpet = true},
            {.type = LEGO,
             .tileRules = {FLOOR, OBJECT_FLOOR, LEGO},
             .allowCarpet = true,
             .isLego = true},
            {.type = LEGO_TAP,
             .tileRules = {FLOOR, OBJECT_FLOOR, LEGO},
             .allowCarpet = true,
             .isLego = true},
            {.type = CARPET, .tileRules = onFloor, .isCarpet = true},
            // Floors and walls are placed objects too, so a floor may lie over nearly anything.
            {.type = FLOOR,
             .tileRules = {FLOOR, OBJECT_FLOOR, BLOCK, EMPTY, WALL, OBJECT, BED, SUSTAIN_DOWN,
                           SUSTAIN_UP, LEGO, LEGO_TAP, STAIR_DOWN, STAIR_LEFT, STAIR_RIGHT,
                           STAIR_UP, OBJECT_WALL, OBJECT_WALL_EMPTY, OBJECT_WALL_FLY},
             .isFloor = true},
            {.type = OBJECT_FLOOR, .tileRules = onFloor, .isFloor = true, .allowCarpet = true},
            {.type = WALL, .tileRules = {}, .isWall = true},
            {.type = WALL_DOWN, .tileRules = onFloor},
            {.type = OBJECT_WALL, .tileRules = {WALL}, .allowCarpet = true, .isObjectWall = true},
            {.type = OBJECT_WALL_EMPTY,
             .tileRules = {WALL},
             .allowCarpet = true,
             .isObjectWall = true,
             .isEmptyForAvatar = true},
            {.type = OBJECT_WALL_FLY, .tileRules = {EMPTY}, .isObjectWall = true},
            {.type = DOOR_DOWN,
             .tileRules = onFloor,
             .allowCarpet = true,
             .isWalkable = true,
             .isEmptyForAvatar = true},
        };

        for (const TileConfig& config : single) {
            Add(config);
        }
        // The position in both arrays is also the orientation, so their order must stay right,
        // down, left, up: STAIR_LEFT gets 2.
        for (int i = 0; i < 4; ++i) {
            Add({.type = TileManager::orientationStairs[i],
                 .tileRules = onFloor,
                 .allowCarpet = true,
                 .isStair = true,
                 .isWalkable = true,
                 .orientation = i});
            Add({.type = TileManager::orientationChairs[i],
                 .tileRules = onFloor,
                 .allowCarpet = true,
                 .orientation = i,
                 .isSittable = true});
        }
    }
    // The type's number is the index, so it must be below 32; a higher one needs larger arrays. A
    // second entry for a type replaces the first.
    void Add(const TileConfig& config) {
        configs[static_cast<int>(config.type)] = config;
        known[static_cast<int>(config.type)] = true;
    }
};

template<class Value>
Value Ask(TileTypes type, Value TileConfig::*field) {
    const TileConfig* config = TileManager::Find(type);
    return config ? config->*field : Value();
}

} // namespace

const TileConfig* TileManager::Find(TileTypes type) {
    static const Table table;
    // A negative number becomes a huge index here, so one comparison rejects it along with the
    // block types from 100 on.
    const auto index = static_cast<std::size_t>(type);
    return index < table.known.size() && table.known[index] ? &table.configs[index] : nullptr;
}

// Null means that the type has no rules at all, while WALL has an entry with an empty list;
// callers must expect both.
const std::vector<TileTypes>* TileManager::GetCandidatesTyles(TileTypes type) {
    const TileConfig* config = Find(type);
    return config ? &config->tileRules : nullptr;
}

bool TileManager::IsTileTypeFloor(TileTypes type) {
    return Ask(type, &TileConfig::isFloor);
}
bool TileManager::IsTileTypeCarpet(TileTypes type) {
    return Ask(type, &TileConfig::isCarpet);
}
bool TileManager::AllowTileCarpet(TileTypes type) {
    return Ask(type, &TileConfig::allowCarpet);
}
bool TileManager::IsTileTypeLego(TileTypes type) {
    return Ask(type, &TileConfig::isLego);
}
bool TileManager::IsTileTypeStair(TileTypes type) {
    return Ask(type, &TileConfig::isStair);
}
bool TileManager::IsTileWalkable(TileTypes type) {
    return Ask(type, &TileConfig::isWalkable);
}
// 0 also means right, so the result says nothing about a type that is neither a stair nor a chair.
int TileManager::GetTileTypeOrientation(TileTypes type) {
    return Ask(type, &TileConfig::orientation);
}
// Not the same as walkable: stairs are walkable but not empty, and OBJECT_WALL_EMPTY is empty but
// not walkable.
bool TileManager::IsTileEmptyForAvatar(TileTypes type) {
    return Ask(type, &TileConfig::isEmptyForAvatar);
}
bool TileManager::IsTileSittable(TileTypes type) {
    return Ask(type, &TileConfig::isSittable);
}
bool TileManager::IsTileTypeObjectWall(TileTypes type) {
    return Ask(type, &TileConfig::isObjectWall);
}

Tile TileManager::GetTileBeforeStairTile(int orientation) {
    // A stair is entered at its low end. STAIR_RIGHT rises with x, so one at (5,3) is entered from
    // (4,3).
    static constexpr int Offsets[][2] = {{-1, 0}, {0, -1}, {1, 0}, {0, 1}};
    // Any other orientation gives a zero offset, which is the cell itself.
    if (orientation < 0 || orientation > 3) return {};
    return {Offsets[orientation][0], Offsets[orientation][1]};
}
