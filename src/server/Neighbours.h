#pragma once

class WorldPlayer;
class WorldRoom;
class WorldServer;

// Six people who live in every world, so that nobody is alone in it. Each has a home; they dance in
// the disco and are anybody's friends.
struct Neighbours {
    static bool IsOne(const WorldPlayer& player);

    // A home that grows wins their hearts, one after the other.
    static void Admire(WorldServer& world, WorldRoom& home);
};
