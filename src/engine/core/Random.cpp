/*
 * All draws share one generator, seeded from the random device at first use; SeedRandom restarts
 * its sequence.
 */
#include "engine/core/Random.h"

#include <random>

namespace engine {

static std::mt19937& Generator() {
    static std::mt19937 generator{std::random_device{}()};
    return generator;
}

void SeedRandom(std::uint32_t seed) {
    Generator().seed(seed);
}

int RandomIndex(int count) {
    // The distribution needs an upper bound of at least 0, which a count of 0 would break.
    return count <= 1 ? 0 : std::uniform_int_distribution(0, count - 1)(Generator());
}

float RandomBetween(float from, float to) {
    return from + (to - from) * std::generate_canonical<float, 24>(Generator());
}

} // namespace engine
