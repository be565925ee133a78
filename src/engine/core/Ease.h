#pragma once

#include "engine/core/Enum.h"

#include <string_view>
#include <vector>

namespace engine {

NAMED_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
           InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo,
           OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic,
           InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce);

// Returns 0 at t = 0 and 1 at t = 1.
float Evaluate(Ease ease, float t);

// A curve through key frames, smooth unless the keys carry slopes of their own. In files:
// "0 0, 0.5 1.2, 1 1", each entry "time value" or "time value slopeIn slopeOut".
class Curve {
public:
    struct Key {
        float time, value, slopeIn, slopeOut;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys) : _keys(std::move(keys)) {}

    float At(float time) const; // constant before the first key and after the last
    float Duration() const { return _keys.empty() ? 0 : _keys.back().time; }
    bool empty() const { return _keys.empty(); }

private:
    std::vector<Key> _keys;
};

bool ReadField(std::string_view text, Curve& curve);

} // namespace engine
