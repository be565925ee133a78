/*
 * Draws sprites and the views of cameras into an element's rectangle, all through
 * Painter::Picture. A sprite with a border is cut into nine parts unless it is partly filled;
 * otherwise it is stretched or fitted, and trimmed to its fill amount. Rectangles count upwards
 * but texture coordinates downwards, so a rectangle's max.y belongs to the smaller coordinate. A
 * camera's texture gets its size while drawing, and shrinks to one pixel when the component is
 * disabled.
 */
#include "engine/ui/Picture.h"

#include "engine/core/Fields.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Painter.h"

#include <glm/common.hpp>

#include <algorithm>
#include <array>

namespace engine {

ENGINE_COMPONENT(Picture);
ENGINE_COMPONENT(CameraPicture);

void Picture::Fields(FieldList& f) {
    Visual::Fields(f);
    f("sprite", _sprite)("color", _color)("stretch", _stretch);
    f("fillFrom", _fillFrom)("fillAmount", _fillAmount);
}

void Picture::SetSprite(std::string_view key) {
    SpriteRef sprite;
    ReadField(key, sprite);
    SetSprite(std::move(sprite));
}

Vec2 Picture::PreferredSize(float) const {
    return _sprite ? _sprite->size() : Vec2(0);
}

// The largest centred rectangle in `rect` with the proportions of `shape`.
static Rect Inside(const Rect& rect, Vec2 shape) {
    // A shape without an area has no proportions, and dividing by it would fail.
    if (shape.x <= 0 || shape.y <= 0) return rect;
    const Vec2 factors = rect.Size() / shape;
    // The smaller factor makes both sides fit: a square of 50 in a rectangle of 200 by 100 gets
    // factor 2 and becomes 100 by 100.
    const Vec2 half = shape * std::min(factors.x, factors.y) * 0.5f;
    return {rect.Center() - half, rect.Center() + half};
}

// From pixels of the sheet to 0..1: a sprite of 64 by 32 at (64, 0) on a sheet of 256 by 128 gives
// (0.25, 0, 0.5, 0.25). The texture must be there.
static Vec4 TexelsOf(const Sprite& sprite) {
    const Vec2 sheet(sprite.texture->width(), sprite.texture->height());
    return Vec4(sprite.x, sprite.y, sprite.x + sprite.width, sprite.y + sprite.height) /
           Vec4(sheet, sheet);
}

void Picture::Draw(Painter& painter, const Rect& rect) const {
    if (!_sprite || !_sprite->texture) return;
    if (_sprite->border != Vec4(0) && _fillFrom == FillFrom::none) return DrawSliced(painter, rect);

    Rect seen = _stretch ? rect : Inside(rect, _sprite->size());
    Vec4 texels = TexelsOf(*_sprite);
    const float amount = std::clamp(_fillAmount, 0.0f, 1.0f);
    // A full clock needs no wedge and is drawn below like any whole picture.
    if (_fillFrom == FillFrom::clock && amount < 1) {
        if (amount <= 0) return;
        // Clockwise from the top.
        return painter.Picture(seen, _sprite->texture, texels, _color,
                               Vec2(0.25f - amount, amount));
    }
    // Rectangle and texture coordinates lose the same share, so the picture is cut off and not
    // squeezed. Filled from the left by 0.25, a width of 200 loses 150 at its right and shows the
    // left quarter of the sprite.
    const Vec2 hidden = seen.Size() * (1 - amount);
    const Vec2 hiddenTexels = Vec2(texels.z - texels.x, texels.w - texels.y) * (1 - amount);
    if (_fillFrom == FillFrom::left) {
        seen.max.x -= hidden.x;
        texels.z -= hiddenTexels.x;
    } else if (_fillFrom == FillFrom::right) {
        seen.min.x += hidden.x;
        texels.x += hiddenTexels.x;
    } else if (_fillFrom == FillFrom::bottom) {
        // The upper part is hidden, which is where the texture coordinates begin.
        seen.max.y -= hidden.y;
        texels.y += hiddenTexels.y;
    } else if (_fillFrom == FillFrom::top) {
        seen.min.y += hidden.y;
        texels.w -= hiddenTexels.y;
    }
    painter.Picture(seen, _sprite->texture, texels, _color);
}

// Nine parts: the corners keep their size, the rest is stretched.
void Picture::DrawSliced(Painter& painter, const Rect& rect) const {
    const Sprite& sprite = *_sprite;
    const Vec2 size = rect.Size();
    // From the sprite's pixels to canvas units.
    const Vec4 border = sprite.border / sprite.pixelsPerUnit;
    // In a rectangle that is too small the corners shrink together.
    const float fit = std::min({1.0f, size.x / std::max(border.x + border.z, 0.001f),
                                size.y / std::max(border.y + border.w, 0.001f)});
    const std::array<float, 4> x{rect.min.x, rect.min.x + border.x * fit,
                                 rect.max.x - border.z * fit, rect.max.x};
    // From top to bottom, to run in step with `v`.
    const std::array<float, 4> y{rect.max.y, rect.max.y - border.y * fit,
                                 rect.min.y + border.w * fit, rect.min.y};
    const Vec4 all = TexelsOf(sprite);
    const Vec2 texel = Vec2(1) / Vec2(sprite.texture->width(), sprite.texture->height());
    // Uses the full border, not the shrunken one, so that small corners still show their whole
    // picture.
    const std::array<float, 4> u{all.x, all.x + sprite.border.x * texel.x,
                                 all.z - sprite.border.z * texel.x, all.z};
    const std::array<float, 4> v{all.y, all.y + sprite.border.y * texel.y,
                                 all.w - sprite.border.w * texel.y, all.w};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            // A side without a border gives parts of no width or height, which the painter leaves
            // out.
            painter.Picture({{x[column], y[row + 1]}, {x[column + 1], y[row]}}, sprite.texture,
                            {u[column], v[row], u[column + 1], v[row + 1]}, _color);
        }
    }
}

// --- CameraPicture ---

void CameraPicture::Fields(FieldList& f) {
    Visual::Fields(f);
    f("color", _color).Optional("camera", _camera);
}

// Gives the camera its picture from the start, so that it never draws to the screen.
void CameraPicture::OnCreated() {
    if (_camera) _texture = _camera->ShowInPicture(1, 1);
}

// Frees memory while nobody sees the picture: a large one takes 100 MB.
void CameraPicture::OnDisabled() {
    // Nothing has to undo this: the next Draw asks for the full size again.
    if (_camera) _camera->ShowInPicture(1, 1);
}

void CameraPicture::Draw(Painter& painter, const Rect& rect) const {
    TextureRef texture = _texture;
    const auto* canvas = object().GetComponentInParents<Canvas>();
    if (_camera && canvas) {
        constexpr float Most = 2048;
        // The size in pixels, without the object's own scale.
        const Vec2 size = rect.Size() * canvas->scaleFactor();
        // The object's own scale counts in whole steps: it may be growing just now.
        const float wanted = std::max(std::round(painter.Scale() / canvas->scaleFactor()), 1.0f);
        // Both sides get the same factor, which keeps the proportions: 1500 by 1000 with a wanted
        // scale of 2 becomes 2048 by 1366. The clamp below leaves at least one pixel for an empty
        // rectangle.
        const float scale = std::min(wanted, Most / std::max(size.x, size.y));
        const Vec2 pixels = glm::clamp(glm::ceil(size * scale), 1.0f, Most);
        texture = _camera->ShowInPicture(int(pixels.x), int(pixels.y));
    }
    painter.Picture(rect, texture, {0, 0, 1, 1}, _color);
}

} // namespace engine
