#pragma once

struct WorldRequest;

// Whatever a player does for everybody in the room to notice, as talking and switching lamps.
struct Noise {
    // Counts once more. False: it is too much, and nobody may hear of it.
    static bool IsBearable(const WorldRequest& r);
};
