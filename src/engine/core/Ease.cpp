/*
 * Computes easing factors and key-frame curves. Evaluate picks a base curve from a table by the
 * enumerator's number and derives the "out" and "in-out" variants by mirroring it. Curve::At
 * blends the two keys around a time with a cubic Hermite polynomial, using the slopes stored in
 * them; ReadField fills in slopes that the text leaves out, once all keys are known.
 */
#include "engine/core/Ease.h"

#include "engine/core/Fields.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// Each family is given by its "in" curve. "out" is the same curve turned by 180 degrees, and
// "in-out" is both one after the other, at half size.
float Sine(float t) {
    return 1 - std::cos(t * Pi / 2);
}
float Quad(float t) {
    return t * t;
}
float Cubic(float t) {
    return t * t * t;
}
float Quart(float t) {
    return t * t * t * t;
}
float Quint(float t) {
    return t * t * t * t * t;
}
float Expo(float t) {
    // The formula alone would give 2^-10 at 0, so the start is set apart to be exactly 0.
    return t <= 0 ? 0 : std::exp2(10 * t - 10);
}
float Circ(float t) {
    return 1 - std::sqrt(1 - t * t);
}
float Elastic(float t) {
    if (t <= 0 || t >= 1) return t;
    return -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2 * Pi / 3);
}
float Back(float t) {
    return t * t * (2.70158f * t - 1.70158f);
}
float Bounce(float t) {
    const float u = 1 - t;
    constexpr float N = 7.5625f, D = 2.75f;
    if (u < 1 / D) return 1 - N * u * u;
    const float drop = u < 2 / D ? 1.5f : u < 2.5f / D ? 2.25f : 2.625f;
    const float floor = u < 2 / D ? 0.75f : u < 2.5f / D ? 0.9375f : 0.984375f;
    const float v = u - drop / D;
    return 1 - (N * v * v + floor);
}

// Must keep the order of the enumerators in Ease, which has three for each family after Linear.
constexpr float (*Families[])(float) = {Sine, Quad, Cubic,   Quart, Quint,
                                        Expo, Circ, Elastic, Back,  Bounce};

} // namespace

float Evaluate(Ease ease, float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    if (ease == Ease::Linear) return t;
    // OutQuad is 5, so index is 4: family 1 (Quad), variant 1 (out).
    const int index = static_cast<int>(ease) - 1;
    const auto in = Families[index / 3];
    switch (index % 3) {
    case 0:
        return in(t);
    case 1:
        return 1 - in(1 - t);
    default:
        return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
    }
}

float Curve::At(float time) const {
    if (_keys.empty()) return 0;
    const auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
    if (next == _keys.begin()) return _keys.front().value;
    if (next == _keys.end()) return _keys.back().value;
    const Key& a = *(next - 1);
    const Key& b = *next;
    const float span = b.time - a.time;
    const float t = (time - a.time) / span;
    const float t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time but t runs from 0 to 1, hence the factor span.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.slopeOut +
           (3 * t2 - 2 * t3) * b.value + (t3 - t2) * span * b.slopeIn;
}

bool ReadField(std::string_view text, Curve& curve) {
    std::vector<Curve::Key> keys;
    std::vector<bool> ownSlope;
    for (std::string_view entry : Split(text, ',')) {
        Vec4 key(0); // time, value, and perhaps slopes
        Vec2 plain;
        ownSlope.push_back(ReadField(entry, key));
        if (!ownSlope.back()) {
            if (!ReadField(entry, plain)) return false;
            key = Vec4(plain, 0, 0);
        }
        // Strictly rising times keep the keys sorted for the search in At and its span above zero.
        if (!keys.empty() && key.x <= keys.back().time) return false;
        keys.push_back({key.x, key.y, key.z, key.w});
    }
    for (std::size_t i = 0; i < keys.size(); ++i) {
        if (ownSlope[i]) continue;
        // The end keys stand in for their missing neighbour: "0 0, 0.5 1.2, 1 1" gets slopes 2.4,
        // 1 and -0.4. A single key has no span and gets 0.
        const auto& before = keys[i > 0 ? i - 1 : 0];
        const auto& after = keys[std::min(i + 1, keys.size() - 1)];
        const float span = after.time - before.time;
        keys[i].slopeIn = keys[i].slopeOut = span > 0 ? (after.value - before.value) / span : 0;
    }
    curve = Curve(std::move(keys));
    return true;
}

} // namespace engine
