#pragma once

#include "data/rooms/Tile.h"
#include "engine/core/Math.h"

#include <deque>
#include <string>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// Where a player is in his room: `player.Of<WorldAvatar>()`.
struct WorldAvatar {
    struct Step {
        Tile cell;
        int orientation = 0;
    };

    Tile cell; // his position indoors
    int orientation = 0;
    engine::Vec3 outside{0};
    std::string seat;     // the idInstance of what he sits on; empty: he stands
    std::deque<Step> way; // the steps still ahead of him

    // Puts the player where people arrive, or nearby.
    static void Arrive(WorldServer& world, WorldPlayer& player, WorldRoom& room);
    static void MoveTo(WorldServer& world, WorldPlayer& player, const Tile& cell);

    // Call it after furniture has changed: whoever has lost his floor or his seat then goes to a
    // free cell.
    static void FindFloor(WorldServer& world, WorldRoom& room);
};
