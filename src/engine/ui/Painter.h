#pragma once

#include "engine/ui/Affine.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Styles.h"

namespace engine {

class FontFace;

// Draws one element after the other into a draw list. Lengths are canvas units in the element's own
// space, whose origin is its pivot.
class Painter {
public:
    explicit Painter(DrawList& list) : _list(list) {}

    // Set by the canvas before each element.
    struct State {
        Affine place; // from the element's space to pixels
        Color tint;   // its alpha is the opacity
        std::uint16_t clip = 0;
    };
    State state;

    // Pixels per canvas unit in the current element.
    float Scale() const;

    // From here on, what reaches beyond the rectangle is cut off too.
    void ClipTo(const Rect& rect, float radius = 0);

    void Shape(const Rect& rect, const ShapeStyle& style);

    // Fills the whole screen.
    void Screen(Color color);

    // `texels`: texture coordinates (left, top, right, bottom), 0..1.
    void Picture(const Rect& rect, const TextureRef& texture, Vec4 texels, Color tint,
                 Vec2 radialFill = Vec2(0));

    // Draws a glyph with its origin at `at` and an em of `size`. `weight` makes it thicker,
    // `softness` blurs it.
    void Glyph(const FontFace& face, std::uint32_t glyph, Vec2 at, float size, Color color,
               float weight = 0, float softness = 0);

private:
    // Null if the quad would be invisible.
    DrawQuad* Add(DrawQuad::Kind kind, const Rect& rect, Color top, Color bottom);
    std::uint16_t IndexOf(const TextureRef& texture);
    Color Tinted(Color color) const;

    DrawList& _list;
};

} // namespace engine
