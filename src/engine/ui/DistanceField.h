#pragma once

#include "engine/render/Texture.h"

namespace engine {

// A bitmap of coverage (0 outside, 255 inside).
struct Coverage {
    const std::uint8_t* pixels = nullptr;
    int width = 0, height = 0, pitch = 0;
};

// The distance of every pixel to the edge, for a picture that stays sharp at any size: 128 is the
// edge, 255 is `range` pixels inside, 0 `range` pixels outside. The result is `scale` times smaller
// than the bitmap and has a margin of `range` pixels on each side.
Image MakeDistanceField(const Coverage& coverage, int scale, int range);

} // namespace engine
