#pragma once

class WorldPlayer;
class WorldRoom;
class WorldServer;

// Six people who live in every world, so that nobody is alone in it. Each has a home; they dance in
// the disco, and become friends with everybody who asks.
struct Neighbours {
    static bool IsOne(const WorldPlayer& player);

    // Call it after furniture was placed in a home: every tenth piece earns the home a heart from
    // one more neighbour.
    static void Admire(WorldServer& world, WorldRoom& home);
};
