#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <glm/common.hpp>

#include <cstdint>
#include <vector>

namespace engine {

// Nothing is drawn outside `area`, nor outside the rounded rectangle `round`. In pixels, y up.
struct DrawClip {
    Rect area;
    Rect round;
    float radius = 0;

    bool operator==(const DrawClip&) const = default;
};

// One rectangle of the interface. Lengths are pixels, positions have y up.
struct DrawQuad {
    enum class Kind : std::uint8_t {
        Shape,   // a rounded rectangle, computed by the shader
        Picture, // a part of a texture, tinted
        Glyph,   // a distance field
    };

    Kind kind = Kind::Shape;
    std::uint16_t texture = 0; // index in DrawList::textures
    std::uint16_t clip = 0;    // index in DrawList::clips

    Vec2 origin{0}, right{0}, up{0}; // its lower left corner and its two sides
    // Picture, glyph: texture coordinates (left, top, right, bottom), 0..1.
    // Shape: its shadow's offset, and half the width of the shadow's soft edge.
    Vec4 texels{0, 0, 1, 1};

    Color top, bottom;    // tint or fill, from the upper edge to the lower
    Color border, shadow; // used only by shapes

    // Shape: the four radii (upper left, upper right, lower right, lower left).
    // Picture: for a radial fill, the angle at which it starts and the angle that it covers (0: all
    // is shown), in full turns, counter-clockwise from the right.
    Vec4 corners{0};

    // Shape: width of the border, margin about the shape, unused.
    // Glyph: pixels from the edge to the end of the field, added weight, half the width of the soft
    // edge.
    Vec3 detail{0};

    // The axis-aligned rectangle around it.
    Rect Area() const {
        return {origin + glm::min(right, Vec2(0)) + glm::min(up, Vec2(0)),
                origin + glm::max(right, Vec2(0)) + glm::max(up, Vec2(0))};
    }
};

// The interface as plain data, back to front.
struct DrawList {
    Vec2 size{0}; // the screen's size in pixels
    std::vector<DrawQuad> quads;
    std::vector<DrawClip> clips;
    std::vector<TextureRef> textures;
    std::uint64_t version = 0; // grows with every change
};

} // namespace engine
