#pragma once

#include "engine/core/Enum.h"

// The content of a cell of a room's grid; the server uses these numbers. Those from
// AUTO_SUSTAIN_DOWN on are never in a cell: they stand for blocks in the footprints of catalog
// objects.
NAMED_ENUM(TileTypes, EMPTY, BLOCK, OBJECT, BED = 4, SUSTAIN_DOWN, SUSTAIN_UP, LEGO, CARPET, FLOOR,
           OBJECT_FLOOR, OBJECT_WALL, OBJECT_WALL_EMPTY, WALL, WALL_DOWN, WALL_LOCKED, STAIR_RIGHT,
           STAIR_DOWN, STAIR_LEFT, STAIR_UP, CHAIR_RIGHT, CHAIR_DOWN, CHAIR_LEFT, CHAIR_UP,
           OBJECT_WALL_FLY, DOOR_DOWN, LEGO_TAP, AUTO_SUSTAIN_DOWN = 100, AUTO_WALL,
           AUTO_SUSTAIN_UP, AUTO_DOOR, AUTO_STAIRS_RIGHT, AUTO_STAIRS_LEFT, AUTO_STAIRS_DOWN,
           AUTO_STAIRS_UP);

// How far a placed object is turned, in degrees.
NAMED_ENUM(FlipTypes, G0, G90, G180, G270);

struct FlipUtils {
    static constexpr int DEGREES[] = {0, 90, 180, 270};

    static FlipTypes GetNextFlip(FlipTypes flip);
    static FlipTypes GetPrevFlip(FlipTypes flip);

    // Returns G0 if the number isn't a turn.
    static FlipTypes FromInt(int flip);
};
