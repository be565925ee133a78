#pragma once

#include <cstdint>

namespace engine {

// Random numbers, for the main thread. Tests seed them to see the same run twice.
void SeedRandom(std::uint32_t seed);

int RandomIndex(int count);                // 0 .. count - 1; 0 if count is 0
float RandomBetween(float from, float to); // uniform

} // namespace engine
