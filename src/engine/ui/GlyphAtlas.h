#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

class FontFace;

// A glyph's picture: its place in a texture, and relative to the glyph's origin, in em.
struct AtlasGlyph {
    TextureRef texture; // null: there is nothing to draw
    Vec4 texels{0};     // left, top, right, bottom
    Rect box;
};

// Pictures of glyphs, made when first drawn and kept on shared textures.
class GlyphAtlas {
public:
    static GlyphAtlas& Get();

    // pixels: the height at which the glyph will be drawn. It matters only for coloured glyphs, as
    // one distance field serves all sizes.
    const AtlasGlyph& Find(const FontFace& face, std::uint32_t glyph, float pixels);

    // Empties the atlas if it has grown very large. Must not be called while drawing.
    void Trim();

private:
    struct Key {
        const FontFace* face;
        std::uint32_t glyph;
        int pixels;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        std::size_t operator()(const Key& key) const;
    };
    // Filled in rows, each as high as its highest glyph.
    struct Page {
        TextureRef texture;
        int x = 0, y = 0, rowHeight = 0;
    };

    AtlasGlyph Make(const Key& key);
    Page& RoomFor(const Image& image);

    std::unordered_map<Key, AtlasGlyph, Hash> _glyphs;
    std::vector<Page> _pages;
};

} // namespace engine
