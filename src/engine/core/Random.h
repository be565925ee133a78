#pragma once

#include <cstdint>

namespace engine {

// Chance, for the main thread. Tests seed it to see the same run twice.
void SeedRandom(std::uint32_t seed);

int RandomIndex(int count);                // 0 up to, not including, count; 0 when there is none
float RandomBetween(float from, float to); // uniform

} // namespace engine
