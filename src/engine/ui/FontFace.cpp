/*
 * Opens one font file twice: FreeType gives pictures and metrics, HarfBuzz gives shaping and
 * advances. The constructor decides which way Render() goes: outlines become distance fields of
 * one fixed size, coloured glyphs become bitmaps shrunk to about the wanted height. Both ways load
 * into the face's single glyph slot, so a result must be copied out before the next load, and
 * calls on one face must not overlap, although they are const.
 */
#include "engine/ui/FontFace.h"

#include "engine/ui/DistanceField.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ot.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

// One library serves all faces. It is not released, so that faces in static objects can still be
// closed at exit.
static FT_Library FreeType() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

FontFace::FontFace(const std::filesystem::path& file) {
    if (FT_New_Face(FreeType(), file.c_str(), 0, &_face) != 0) {
        throw std::runtime_error(file.string() + ": not a font");
    }
    // Colour alone is not enough: RenderPicture() needs a bitmap size to select, so other colour
    // fonts are drawn by their outlines.
    _isColored = FT_HAS_COLOR(_face) && _face->num_fixed_sizes > 0;
    if (!_isColored && !FT_IS_SCALABLE(_face)) {
        // A constructor that throws gets no destructor call, so the face is closed here.
        FT_Done_Face(_face);
        throw std::runtime_error(file.string() + ": a font without outlines");
    }

    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    _shaper = hb_font_create(face);
    // The font keeps its own reference to the face, and the face to the blob, so these two can go.
    hb_face_destroy(face);
    hb_blob_destroy(blob);

    // Fonts without outlines may give 0 here, which must not become a divisor.
    const float unitsPerEm = std::max<float>(_face->units_per_EM, 1);
    if (_face->ascender != 0) {
        _ascent = _face->ascender / unitsPerEm;
        // FreeType counts down from the base line as negative: -200 of 1000 units becomes 0.2.
        _descent = -_face->descender / unitsPerEm;
    }
    const auto* os2 = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(_face, FT_SFNT_OS2));
    // Older versions of this table have no capital height; the default then stays.
    if (os2 && os2->version >= 2 && os2->sCapHeight > 0) _capHeight = os2->sCapHeight / unitsPerEm;
}

FontFace::~FontFace() {
    hb_font_destroy(_shaper);
    FT_Done_Face(_face);
}

bool FontFace::Has(char32_t character) const {
    return GlyphOf(character) != 0;
}

std::uint32_t FontFace::GlyphOf(char32_t character) const {
    return FT_Get_Char_Index(_face, character);
}

// HarfBuzz scales a new font to its units per em, so the division gives em.
float FontFace::AdvanceOf(std::uint32_t glyph) const {
    return hb_font_get_glyph_h_advance(_shaper, glyph) /
           static_cast<float>(hb_face_get_upem(hb_font_get_face(_shaper)));
}

GlyphImage FontFace::Render(std::uint32_t glyph, int pixels) const {
    return _isColored ? RenderPicture(glyph, pixels) : RenderField(glyph);
}

// Makes the distance field from a bitmap of twice its size, which takes 0.1 milliseconds. Made from
// the outline, it would take 3.
GlyphImage FontFace::RenderField(std::uint32_t glyph) const {
    constexpr int Scale = 2;
    FT_Set_Pixel_Sizes(_face, 0, FieldEm * Scale);
    // Hinting would fit the outline to the pixels of this one size, but the field serves all
    // sizes. An embedded bitmap would bypass the outline.
    if (FT_Load_Glyph(_face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        FT_Render_Glyph(_face->glyph, FT_RENDER_MODE_NORMAL) != 0) {
        return {};
    }
    const FT_GlyphSlot slot = _face->glyph;
    const FT_Bitmap& bitmap = slot->bitmap;
    // A space, for instance, has nothing to draw and gets an empty image.
    if (bitmap.width == 0 || bitmap.rows == 0) return {};

    GlyphImage result;
    result.image = MakeDistanceField({bitmap.buffer, static_cast<int>(bitmap.width),
                                      static_cast<int>(bitmap.rows), bitmap.pitch},
                                     Scale, FieldRange);
    const float pixel = 1.0f / FieldEm;
    // Halves the bitmap's offset, adds the margin and converts to em: an offset of 4 gives (2 - 6)
    // / 48, about -0.083. The far sides follow from the image's size, which includes its rounding
    // up.
    result.box.min.x = (slot->bitmap_left / float(Scale) - FieldRange) * pixel;
    result.box.max.y = (slot->bitmap_top / float(Scale) + FieldRange) * pixel;
    result.box.max.x = result.box.min.x + result.image.width * pixel;
    result.box.min.y = result.box.max.y - result.image.height * pixel;
    return result;
}

// Every pixel of the smaller picture is the mean of those that it covers.
static Image Shrink(const FT_Bitmap& bitmap, int newWidth, int newHeight) {
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    const auto mean = [&](int left, int right, int top, int bottom, int channel) {
        int sum = 0;
        for (int row = top; row < bottom; ++row) {
            for (int column = left; column < right; ++column)
                sum += bitmap.buffer[row * bitmap.pitch + column * 4 + channel];
        }
        return static_cast<std::uint8_t>(sum / ((bottom - top) * (right - left)));
    };
    Image image{newWidth, newHeight, Image::Format::Rgba, {}};
    for (int y = 0; y < newHeight; ++y) {
        const int top = y * height / newHeight;
        // Bands meet without gaps: 109 rows shrunk to 40 give rows 0 to 1, then 2 to 4. The
        // minimum of one row keeps the mean from dividing by zero.
        const int bottom = std::max(top + 1, (y + 1) * height / newHeight);
        for (int x = 0; x < newWidth; ++x) {
            const int left = x * width / newWidth;
            const int right = std::max(left + 1, (x + 1) * width / newWidth);
            for (const int channel : {2, 1, 0, 3}) // the bitmap has blue, green, red, opacity
                image.pixels.push_back(mean(left, right, top, bottom, channel));
        }
    }
    return image;
}

GlyphImage FontFace::RenderPicture(std::uint32_t glyph, int pixels) const {
    // Bitmaps come only in fixed sizes; this takes the first, and Shrink() does the rest.
    FT_Select_Size(_face, 0);
    if (FT_Load_Glyph(_face, glyph, FT_LOAD_COLOR) != 0) return {};
    const FT_GlyphSlot slot = _face->glyph;
    const FT_Bitmap& bitmap = slot->bitmap;
    // Shrink() reads four bytes for each pixel, so any other format would be misread.
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.width == 0) return {};

    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    const int newHeight = std::clamp(pixels, 8, height);
    GlyphImage result{Shrink(bitmap, std::max(1, width * newHeight / height), newHeight), {}};
    // The box is measured on the full bitmap and its own em, so it is the same whatever height was
    // asked for.
    const float pixel = 1.0f / std::max<int>(_face->size->metrics.y_ppem, 1);
    result.box.min = {slot->bitmap_left * pixel, (slot->bitmap_top - height) * pixel};
    result.box.max = result.box.min + Vec2(width, height) * pixel;
    return result;
}

} // namespace engine
