#pragma once

// Asks players to rate the game.
struct RateMeManager {
    // Whether the game has a page in a store.
    static bool CanRate();
    // Opens it.
    static void RateGame();
};
