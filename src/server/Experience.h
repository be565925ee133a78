#pragma once

#include "data/ItemType.h"

class WorldPlayer;

// What a player has earned but not received yet.
struct Experience {
    // Call it when a player first uses an item with "addExperience" in his own room, and when he
    // gives a heart to somebody else's room: `type` is then NONE. His client asks for the
    // experience later ("AddExperience").
    static void Earned(WorldPlayer& player, ItemType type, int idItem);

    // Call it when one of a player's rooms gets a heart while he is away: silver waits for him.
    static void GotHeart(WorldPlayer& player);
};
