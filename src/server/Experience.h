#pragma once

#include "data/ItemType.h"

class WorldPlayer;

// What a player has earned and has not got yet.
struct Experience {
    // After the first use of something in the own room, while its "addExperience" was set; and, of
    // no kind, after a heart given in another room.
    // The client asks for it in its own time ("AddExperience").
    static void Earned(WorldPlayer& player, ItemType type, int idItem);

    // A heart for a room of his while he was away: silver waits for him.
    static void GotHeart(WorldPlayer& player);
};
