#pragma once

class WorldChanges;
class WorldPlayer;
class WorldServer;

// What walking, collecting and crafting take. Everybody has enough again at each full hour.
struct Energy {
    static void TellTime(WorldServer& world, const WorldPlayer& player); // until then

    // Stations ask only for some: what is missing is let off.
    static void Spend(const WorldPlayer& player, WorldChanges& changes, int cost);
};
