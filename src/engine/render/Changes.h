#pragma once

#include "engine/core/Fingerprint.h"
#include "engine/core/Math.h"

#include <cstdint>
#include <vector>

namespace engine {

struct DrawList;
class RenderTarget;
struct SceneDrawList;

// Finds which parts of the player's picture are stale. Usually nine in ten pixels haven't changed,
// and drawing them again would drain a phone's battery.
//
// First everything that will be drawn is listed, from back to front. A thing that looks the same as
// last time, and comes in the same order, is up to date. All others are enclosed in a few
// rectangles, both where they were and where they are now, and only these are drawn. When in doubt,
// a thing is stale.
class Changes {
public:
    void Add(const SceneDrawList& list);
    void Add(const DrawList& list);

    // Ends the list, and returns the parts of the target that have to be drawn, in pixels, y down.
    std::vector<Rect> FindStale(const RenderTarget& target);

    // Remembers that the target is up to date. Call it once the stale parts have been drawn.
    void Keep(const RenderTarget& target);

private:
    struct Thing {
        Fingerprint look;
        Rect place; // 0..1 across the picture, y down
    };
    std::vector<Rect> Compare() const;

    std::vector<Thing> _things, _before;
    Fingerprint _all, _allBefore; // what affects the whole picture, such as view and light
    std::uint64_t _target = 0;    // the picture last drawn into, and its version then
    std::uint32_t _version = 0;
};

} // namespace engine
