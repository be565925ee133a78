#pragma once

class WorldPlayer;

struct Tutorial {
    // Whether its hand may lead him to the first home in a list, where he is to give a heart.
    static bool WantsHeart(WorldPlayer& player);
};
