#pragma once

// When the player is asked to rate the game; remote configuration may change it.
struct RateMeConfig {
    int version = 1;
    bool zaredoZadedActive = true;
    int zaredoZadedMinSessionNumber = 3;
    int zaredoZadedMinImpression = 3;
    int zaredoZadedLaterDeltaSessionNumber = 3;
    int zaredoZadedLaterMinImpression = 3;
    bool zarvelTrackActive = true;
    int zarvelTrackMinSessionNumber = 3;
    int zarvelTrackMinLevel = 3;
    int zarvelTrackLaterMinSessionNumber = 3;
    int zarvelTrackLaterDeltaLevel = 3;
};
