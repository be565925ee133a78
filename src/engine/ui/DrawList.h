#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <cstdint>
#include <vector>

namespace engine {

// What is outside is not drawn: outside `area`, and outside the rounded rectangle `round`. In
// pixels, y up.
struct DrawClip {
    Rect area;
    Rect round;
    float radius = 0;

    bool operator==(const DrawClip&) const = default;
};

// One rectangle of the interface. Lengths are pixels, places have y up.
struct DrawQuad {
    enum class Kind : std::uint8_t {
        Shape,   // a rounded rectangle, computed
        Picture, // texels, tinted
        Glyph,   // a distance field
    };

    Kind kind = Kind::Shape;
    std::uint16_t texture = 0; // in DrawList::textures
    std::uint16_t clip = 0;    // in DrawList::clips

    Vec2 origin{0}, right{0}, up{0}; // its lower left corner and its two sides
    // Left, top, right, bottom, 0..1. Of a shape: its shadow's offset, and half the width of the
    // shadow's soft edge.
    Vec4 texels{0, 0, 1, 1};

    Color top, bottom;    // tint or fill, from the upper edge to the lower
    Color border, shadow; // of a shape

    // Shape: the four radii (upper left, upper right, lower right, lower left).
    // Picture: what a radial fill shows, in turns against the clock from the right: where it
    // starts and how far it reaches (0: all).
    Vec4 corners{0};

    // Shape: width of the border, margin about the shape, unused.
    // Glyph: pixels from the edge to the end of the field, added weight, half the width of the soft
    // edge.
    Vec3 detail{0};
};

// The interface as plain data, back to front.
struct DrawList {
    Vec2 size{0}; // of the screen
    std::vector<DrawQuad> quads;
    std::vector<DrawClip> clips;
    std::vector<TextureRef> textures;
    std::uint64_t version = 0; // grows with every change
};

} // namespace engine
