#pragma once

struct WorldRequest;

// Limits how often a player does what everybody in the room notices, such as talking or switching
// lamps.
struct Noise {
    // Counts the request. False: the player has made too many, so ignore or refuse this one.
    static bool IsBearable(const WorldRequest& r);
};
