#pragma once

class WorldPlayer;

struct Tutorial {
    // Whether the tutorial now asks the player to give a heart. It then leads him to the first home
    // in a list.
    static bool WantsHeart(WorldPlayer& player);
};
