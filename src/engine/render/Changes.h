#pragma once

#include "engine/core/Fingerprint.h"
#include "engine/core/Math.h"

#include <cstdint>
#include <vector>

namespace engine {

struct DrawList;
class RenderTarget;
struct SceneDrawList;

// What of the player's picture is stale. Nine in ten pixels mostly are what they were, and drawing
// them again is what empties a phone's battery.
//
// First everything that there will be is listed, from back to front. Things that were listed last
// time, in the same order, and look the same, are still there. Everything else, where it was and
// where it is, lies in a few rectangles, and only these are drawn. When in doubt, a thing is stale.
class Changes {
public:
    void Add(const SceneDrawList& list);
    void Add(const DrawList& list);

    // Ends the list: the parts of the target that have to be drawn, in pixels, y down.
    std::vector<Rect> FindStale(const RenderTarget& target);

    // They have been drawn, and nothing else.
    void Keep(const RenderTarget& target);

private:
    struct Thing {
        Fingerprint look;
        Rect place; // in parts of the picture, y down
    };
    std::vector<Rect> Compare() const;

    std::vector<Thing> _things, _before;
    Fingerprint _all, _allBefore; // of what everything depends on, such as the view and the light
    std::uint64_t _target = 0;    // what has been drawn into, and what it was left as
    std::uint32_t _version = 0;
};

} // namespace engine
