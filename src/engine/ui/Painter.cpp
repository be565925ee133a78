/*
 * Turns shapes, pictures and glyphs into quads at the end of a draw list. The methods share
 * `state`, which has to fit the current element: Add applies its place, tint and clip, leaves out
 * what can't be seen, and returns the quad so that the caller can fill in the rest. The list needs
 * a clip at `state.clip` before anything is drawn. Lengths come in as canvas units, and Scale
 * converts those that a quad holds in pixels.
 */
#include "engine/ui/Painter.h"

#include "engine/ui/FontFace.h"
#include "engine/ui/GlyphAtlas.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

// The narrowest edge of a glyph, in pixels.
static constexpr float SharpEdge = 0.5f;

float Painter::Scale() const {
    // The root of the factor by which areas grow: stretching by 2 and 8 gives 4. Turning doesn't
    // change it, and neither does mirroring, thanks to abs.
    return std::sqrt(
        std::abs(state.place.x.x * state.place.y.y - state.place.x.y * state.place.y.x));
}

Color Painter::Tinted(Color color) const {
    const Color& tint = state.tint;
    return {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a};
}

// The pointer leads into the list's vector, so it holds until the next quad is added.
DrawQuad* Painter::Add(DrawQuad::Kind kind, const Rect& rect, Color top, Color bottom) {
    if (state.tint.a <= 0) return nullptr;
    DrawQuad quad;
    quad.kind = kind;
    quad.clip = state.clip;
    quad.origin = state.place * rect.min;
    quad.right = state.place.x * rect.Size().x;
    quad.up = state.place.y * rect.Size().y;
    quad.top = Tinted(top);
    quad.bottom = Tinted(bottom);

    const auto [low, high] = quad.Area();
    const Rect& seen = _list.clips[state.clip].area;
    const bool visible = high.x > seen.min.x && low.x < seen.max.x && high.y > seen.min.y &&
                         low.y < seen.max.y && high.x > low.x && high.y > low.y;
    if (!visible) return nullptr;
    _list.quads.push_back(quad);
    return &_list.quads.back();
}

std::uint16_t Painter::IndexOf(const TextureRef& texture) {
    // Searches from the end, where the textures used last are. The distance to rend() is one more
    // than the index: the last of 4 textures has distance 4 and index 3.
    const auto found = std::find(_list.textures.rbegin(), _list.textures.rend(), texture);
    if (found != _list.textures.rend()) {
        return static_cast<std::uint16_t>(_list.textures.rend() - found - 1);
    }
    _list.textures.push_back(texture);
    return static_cast<std::uint16_t>(_list.textures.size() - 1);
}

void Painter::ClipTo(const Rect& rect, float radius) {
    // A copy, since earlier quads still refer to the old clip by its index. Without a radius it
    // keeps the round corners it came with; with one, the new corners replace them. A turned
    // rectangle clips to its bounds.
    DrawClip clip = _list.clips[state.clip];
    const Rect bounds = BoundsOf(state.place, rect);
    clip.area = Common(clip.area, bounds);
    if (radius > 0) {
        const Vec2 half = bounds.Size() * 0.5f;
        clip.round = bounds;
        clip.radius = std::min(radius * Scale(), std::min(half.x, half.y));
    }
    _list.clips.push_back(clip);
    state.clip = static_cast<std::uint16_t>(_list.clips.size() - 1);
}

static Rect Grown(const Rect& rect, Vec2 by) {
    return {rect.min - by, rect.max + by};
}

void Painter::Shape(const Rect& rect, const ShapeStyle& style) {
    const float scale = Scale();
    const Color bottom = style.fillBottom.a > 0 ? style.fillBottom : style.fill;
    const bool bordered = style.border > 0 && style.borderColor.a > 0;
    const bool shaded = style.shadow > 0 && style.shadowColor.a > 0;
    // A scale of 0 must stop here, because the margin divides by it.
    if (scale <= 0 || (style.fill.a <= 0 && bottom.a <= 0 && !bordered && !shaded)) return;

    const Vec2 reach = glm::abs(style.shadowOffset) + Vec2(style.shadow);
    // One pixel, in canvas units, plus the farther reach of the shadow, on all sides alike. With
    // scale 2, shadow 4 and offset (3, -5) that is 0.5 + 9 = 9.5, or 19 pixels in `detail`.
    const float margin = 1 / scale + (shaded ? std::max(reach.x, reach.y) : 0);
    DrawQuad* quad = Add(DrawQuad::Kind::Shape, Grown(rect, Vec2(margin)), style.fill, bottom);
    if (!quad) return;
    const Vec2 size = rect.Size();
    // The radius is at most half the shorter side: 30 becomes 20 in a rectangle of 100 by 40.
    quad->corners = style.corners * std::min(style.radius, std::min(size.x, size.y) / 2) * scale;
    quad->detail = Vec3(0, margin * scale, 0);
    quad->texels = Vec4(0);
    if (bordered) {
        quad->detail.x = style.border * scale;
        quad->border = Tinted(style.borderColor);
    }
    if (shaded) {
        // A shape has no texture, so `texels` carries the shadow's offset and size in pixels.
        quad->texels = Vec4(style.shadowOffset, style.shadow, 0) * scale;
        quad->shadow = Tinted(style.shadowColor);
    }
}

void Painter::Screen(Color color) {
    // Place and clip are swapped for this one quad and put back, so the element goes on as before.
    // The tint stays in force.
    const State before = state;
    state.place = Affine();
    state.clip = 0;
    DrawQuad* quad = Add(DrawQuad::Kind::Shape, {Vec2(0), _list.size}, color, color);
    if (quad) quad->texels = Vec4(0);
    state = before;
}

void Painter::Picture(const Rect& rect, const TextureRef& texture, Vec4 texels, Color tint,
                      Vec2 radialFill) {
    if (!texture || tint.a <= 0) return;
    DrawQuad* quad = Add(DrawQuad::Kind::Picture, rect, tint, tint);
    if (!quad) return;
    // Looked up after Add, so that a picture that can't be seen doesn't bring its texture into the
    // list.
    quad->texture = IndexOf(texture);
    quad->texels = texels;
    quad->corners = Vec4(radialFill, 0, 0);
}

void Painter::Glyph(const FontFace& face, std::uint32_t glyph, Vec2 at, float size, Color color,
                    float weight, float softness) {
    if (color.a <= 0) return;
    const float scale = Scale();
    const AtlasGlyph& picture = GlyphAtlas::Get().Find(face, glyph, size * scale);
    if (!picture.texture) return;
    // The glyph's box is in ems, so `size` turns it into canvas units.
    const Rect rect{at + picture.box.min * size, at + picture.box.max * size};
    if (face.isColored()) {
        // Emoji have their own colours; only the opacity is taken over.
        Picture(rect, picture.texture, picture.texels, Color{1, 1, 1, color.a});
        return;
    }
    DrawQuad* quad = Add(DrawQuad::Kind::Glyph, rect, color, color);
    if (!quad) return;
    quad->texture = IndexOf(picture.texture);
    quad->texels = picture.texels;
    // How far the glyph's distance field reaches at this size, in pixels. Edge and weight share
    // it: with a range of 4, a softness of 3 pixels leaves 1 for the weight. The inner max keeps
    // the bounds of clamp in order for tiny text, whose range may be below SharpEdge.
    const float range = size * scale * FontFace::FieldRange / FontFace::FieldEm;
    const float edge = std::clamp(softness * scale, SharpEdge, std::max(SharpEdge, range));
    quad->detail = Vec3(range, std::min(weight * scale, range - edge), edge);
}

} // namespace engine
