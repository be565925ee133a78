#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <cstdint>
#include <filesystem>
#include <memory>

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

// A glyph's picture, and its place relative to the glyph's origin on the base line: in em, y up.
struct GlyphImage {
    Image image;
    Rect box;
};

// One font file. Lengths are in em, so that a text is shaped once for all sizes.
class FontFace {
public:
    // The em of a distance field, and its reach on each side of the outline, both in pixels.
    static constexpr int FieldEm = 48;
    static constexpr int FieldRange = 6;

    // Throws std::runtime_error when the file is no font.
    explicit FontFace(const std::filesystem::path& file);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool Has(char32_t character) const;
    std::uint32_t GlyphOf(char32_t character) const; // 0: none
    float AdvanceOf(std::uint32_t glyph) const;

    float ascent() const { return _ascent; }
    float descent() const { return _descent; } // positive, below the base line
    float capHeight() const { return _capHeight; }

    // A font of coloured pictures (emoji).
    bool isColored() const { return _isColored; }

    // An outline becomes a distance field (128 is the edge); a coloured glyph becomes a picture
    // about `pixels` high.
    GlyphImage Render(std::uint32_t glyph, int pixels) const;

    hb_font_t* shaper() const { return _shaper; }

private:
    GlyphImage RenderField(std::uint32_t glyph) const;
    GlyphImage RenderPicture(std::uint32_t glyph, int pixels) const;

    FT_FaceRec_* _face = nullptr;
    hb_font_t* _shaper = nullptr;
    float _ascent = 0.8f, _descent = 0.2f, _capHeight = 0.7f;
    bool _isColored = false;
};

} // namespace engine
