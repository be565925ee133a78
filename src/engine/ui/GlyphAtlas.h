#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace engine {

class FontFace;

// A glyph's picture: where it is in a texture, and where it lies about its origin, in em.
struct AtlasGlyph {
    TextureRef texture; // null: there is nothing to draw
    Vec4 texels{0};     // left, top, right, bottom
    Rect box;
};

// Pictures of glyphs, made when first drawn and kept on shared textures.
class GlyphAtlas {
public:
    static GlyphAtlas& Get();

    // `pixels` is the height at which it will be seen; distance fields serve all sizes.
    const AtlasGlyph& Find(const FontFace& face, std::uint32_t glyph, float pixels);

    // Starts over when very many glyphs have been seen. Not while anything is being drawn.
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
