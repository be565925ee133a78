#pragma once

class WorldChanges;
class WorldPlayer;
class WorldServer;

// Players spend energy on collecting, crafting and minigames. At each full hour it is refilled.
struct Energy {
    // Sends the player the time that is left until the next refill.
    static void TellTime(WorldServer& world, const WorldPlayer& player);

    // Takes `cost`, or all that the player has if that is less.
    static void Spend(const WorldPlayer& player, WorldChanges& changes, int cost);
};
