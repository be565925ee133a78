#pragma once

#include "data/rooms/Tile.h"
#include "engine/core/Math.h"

#include <deque>
#include <string>

class WorldPlayer;
class WorldRoom;
class WorldServer;

// Where a player is in his room, kept beside him: `player.Of<WorldAvatar>()`.
struct WorldAvatar {
    struct Step {
        Tile cell;
        int orientation = 0;
    };

    Tile cell; // inside
    int orientation = 0;
    engine::Vec3 outside{0};
    std::string seat;     // the instance that he sits on; empty: he stands
    std::deque<Step> way; // that he still walks

    // Where people arrive, or nearby.
    static void Arrive(WorldServer& world, WorldPlayer& player, WorldRoom& room);
    static void MoveTo(WorldServer& world, WorldPlayer& player, const Tile& cell);

    // After furniture has changed: whoever has lost his floor or his seat goes somewhere else.
    static void FindFloor(WorldServer& world, WorldRoom& room);
};
