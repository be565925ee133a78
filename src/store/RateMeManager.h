#pragma once

// Asks players to rate the game.
struct RateMeManager {
    // Opens the game's page in the store.
    static void RateGame();
};
