#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// A pixel's four channels. Two are handled at a time, for speed: rooms load hundreds of pictures.
using Pixel = std::uint32_t;
constexpr Pixel kEven = 0x00ff00ff;

inline Pixel Average(Pixel a, Pixel b, Pixel c, Pixel d) {
    const auto sum = [&](int shift) {
        return (a >> shift & kEven) + (b >> shift & kEven) + (c >> shift & kEven) +
               (d >> shift & kEven) + 0x00020002;
    };
    return (sum(0) >> 2 & kEven) | (sum(8) >> 2 & kEven) << 8;
}

// The next mipmap of a picture whose width and height are even.
inline std::vector<Pixel> Halve(const std::vector<Pixel>& pixels, int width) {
    std::vector<Pixel> out;
    out.reserve(pixels.size() / 4);
    for (std::size_t row = 0; row < pixels.size(); row += std::size_t(2 * width)) {
        const Pixel* top = &pixels[row];
        const Pixel* bottom = top + width;
        for (int x = 0; x < width; x += 2)
            out.push_back(Average(top[x], top[x + 1], bottom[x], bottom[x + 1]));
    }
    return out;
}

} // namespace engine
