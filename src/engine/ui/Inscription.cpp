/*
 * Writes one line of text into a square RGBA picture, on the processor alone. Write shapes the
 * text in the default font's bold partner, adds up the advances to get the side of the square,
 * fills it with paper and has Draw blend in glyph after glyph along the bottom. Lengths are in em
 * until they are multiplied by Em for the pixels.
 */
#include "engine/ui/Inscription.h"

#include "engine/ui/FontFace.h"
#include "engine/ui/Fonts.h"
#include "engine/ui/Markup.h"
#include "engine/ui/TextShaper.h"

#include <algorithm>
#include <cmath>

namespace engine {

static constexpr float Em = FontFace::FieldEm; // in pixels: glyphs are copied without scaling
static constexpr float Margin = 0.22f;         // in em

// How much of a pixel lies within the outline.
static float CoverageOf(std::uint8_t distance) {
    // A value of 128 lies on the outline and counts as half covered; higher values are inside,
    // lower ones outside.
    return std::clamp((distance - 128) / 128.0f * FontFace::FieldRange + 0.5f, 0.0f, 1.0f);
}

// Blends ink over what is there by coverage, so overlapping glyphs add up. The corner is rounded
// to whole pixels, and whatever falls outside the picture is skipped. Alpha is left alone.
static void Draw(const GlyphImage& glyph, Vec2 corner, const Color& ink, Image& picture) {
    const auto left = static_cast<int>(std::lround(corner.x));
    const auto top = static_cast<int>(std::lround(corner.y));
    for (int y = 0; y < glyph.image.height; ++y) {
        for (int x = 0; x < glyph.image.width; ++x) {
            const int column = left + x, row = top + y;
            if (column < 0 || row < 0 || column >= picture.width || row >= picture.height) continue;
            const float part = CoverageOf(glyph.image.pixels[y * glyph.image.width + x]);
            std::uint8_t* pixel = &picture.pixels[(row * picture.width + column) * 4];
            for (const float value : {ink.r, ink.g, ink.b}) {
                *pixel = static_cast<std::uint8_t>(std::lerp(*pixel, value * 255, part));
                ++pixel;
            }
        }
    }
}

Inscription::Line Inscription::Write(std::string_view text) const {
    const Font& font = *Fonts::Get().Default().bold;
    const StyledText styled = PlainText(text, font);
    const ShapedText shaped = ShapeText(styled, font);
    float width = 0;
    for (const auto& glyph : shaped.glyphs) {
        width += glyph.advance;
    }
    width += 2 * Margin;
    // Never more than the width, as the line must fit into a square with that side.
    const float height = std::min(shaped.capHeight + 2 * Margin, width);
    Image picture;
    picture.width = picture.height = static_cast<int>(width * Em);
    for (int i = 0; i < picture.width * picture.height; ++i) {
        for (const float value : {paper.r, paper.g, paper.b, 1.0f}) {
            picture.pixels.push_back(static_cast<std::uint8_t>(value * 255));
        }
    }
    // The square is as high as it is wide, so this base line runs one margin above its bottom
    // edge.
    Vec2 at(Margin, width - Margin); // where the next glyph goes, on the base line; y down
    for (const auto& each : shaped.glyphs) {
        const GlyphImage glyph = each.face->Render(each.id, FontFace::FieldEm);
        const char32_t letter = styled.text[each.at];
        // Offsets and boxes have y up, the picture has y down: hence the minus signs, and max.y
        // for the upper edge.
        const Vec2 corner =
            at + Vec2(each.offset.x + glyph.box.min.x, -each.offset.y - glyph.box.max.y);
        Draw(glyph, corner * Em, letter >= U'0' && letter <= U'9' ? digits : ink, picture);
        at.x += each.advance;
    }
    // With a width of 3 em and capitals 0.7 em high, the line is 0.7 + 0.44 = 1.14 em high and
    // takes up 0.38 of the picture.
    return {std::move(picture), height / width};
}

} // namespace engine
