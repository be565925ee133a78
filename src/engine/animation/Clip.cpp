/*
 * Samples a track at a given time: Find picks two keys and the part of the way between them, and
 * the other functions blend the values stored there.
 */
#include "engine/animation/Clip.h"

#include <algorithm>

namespace engine {

Track::Place Track::Find(float time) const {
    // Needs ascending times and at least one key. With keys at 0, 1 and 3, time 2 gives the
    // indexes 1 and 2 and the part 0.5. Outside the range, the nearest key holds.
    const auto after = std::ranges::upper_bound(times, time);
    if (after == times.begin()) return {0, 0, 0};
    const std::size_t to = std::size_t(after - times.begin()), from = to - 1;
    if (after == times.end() || between == Between::Step) return {from, from, 0};
    return {from, to, (time - times[from]) / (times[to] - times[from])};
}

Vec3 Track::VectorAt(float time) const {
    const Place place = Find(time);
    const auto at = [this](std::size_t key) {
        return Vec3(values[key * 3], values[key * 3 + 1], values[key * 3 + 2]);
    };
    return glm::mix(at(place.from), at(place.to), place.part);
}

Quat Track::RotationAt(float time) const {
    const Place place = Find(time);
    const auto at = [this](std::size_t key) {
        const float* v = &values[key * 4];
        // The values are stored as x, y, z, w, but the constructor takes w first.
        return Quat(v[3], v[0], v[1], v[2]);
    };
    return glm::slerp(at(place.from), at(place.to), place.part);
}

void Track::WeightsAt(float time, std::span<float> weights) const {
    const Place place = Find(time);
    for (std::size_t i = 0; i < weights.size() && i < width; ++i) {
        weights[i] =
            glm::mix(values[place.from * width + i], values[place.to * width + i], place.part);
    }
}

} // namespace engine
