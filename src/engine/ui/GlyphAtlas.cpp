/*
 * Finds the picture of a glyph on shared textures and renders it the first time it is asked for.
 * Find turns face, glyph and size into a key; on a miss, Make has the face render the glyph,
 * RoomFor picks a page of the same pixel format, and the pixels are copied there. Every result
 * stays in the map until Trim empties map and pages together, so references from Find end there.
 */
#include "engine/ui/GlyphAtlas.h"

#include "engine/ui/FontFace.h"

#include <algorithm>
#include <functional>

namespace engine {

static constexpr int PageSize = 1024;
static constexpr std::size_t MaxPages = 12;

GlyphAtlas& GlyphAtlas::Get() {
    static GlyphAtlas atlas;
    return atlas;
}

std::size_t GlyphAtlas::Hash::operator()(const Key& key) const {
    return std::hash<const void*>()(key.face) ^ (key.glyph * 0x9e3779b97f4a7c15u) ^
           (std::size_t(key.pixels) << 48);
}

const AtlasGlyph& GlyphAtlas::Find(const FontFace& face, std::uint32_t glyph, float pixels) {
    Key key{&face, glyph, 0};
    // Plain glyphs keep 0, so all sizes share one entry. Coloured ones are rendered at one of
    // three heights: 20 gives 32, 50 gives 64, and 100 or 300 give 128.
    if (face.isColored()) key.pixels = pixels <= 32 ? 32 : pixels <= 64 ? 64 : 128;
    const auto known = _glyphs.find(key);
    if (known != _glyphs.end()) return known->second;
    return _glyphs.emplace(key, Make(key)).first->second;
}

AtlasGlyph GlyphAtlas::Make(const Key& key) {
    const GlyphImage made = key.face->Render(key.glyph, key.pixels);
    const Image& image = made.image;
    // The empty result is stored as well, so a space or an oversized glyph is not rendered again
    // at each call.
    if (image.pixels.empty() || image.width >= PageSize || image.height >= PageSize) return {};

    Page& page = RoomFor(image);
    const int bytes = image.BytesPerPixel();
    Image& sheet = page.texture->Edit();
    for (int row = 0; row < image.height; ++row) {
        std::copy_n(&image.pixels[std::size_t(row) * image.width * bytes], image.width * bytes,
                    &sheet.pixels[(std::size_t(page.y + row) * PageSize + page.x) * bytes]);
    }
    const Vec4 texels(page.x, page.y, page.x + image.width, page.y + image.height);
    // One texel stays free between neighbours, as between rows.
    page.x += image.width + 1;
    return {page.texture, texels / float(PageSize), made.box};
}

GlyphAtlas::Page& GlyphAtlas::RoomFor(const Image& image) {
    for (Page& page : _pages) {
        if (page.texture->image().format != image.format) continue;
        // At x = 1000, an image 30 wide would end at 1030, past 1024, so a new row starts below
        // the highest glyph of this one.
        if (page.x + image.width > PageSize) {
            page.x = 0;
            page.y += page.rowHeight + 1;
            page.rowHeight = 0;
        }
        // The page stays in the list: a lower image may still fit its last row.
        if (page.y + image.height > PageSize) continue;
        page.rowHeight = std::max(page.rowHeight, image.height);
        return page;
    }
    Image sheet{PageSize, PageSize, image.format, {}};
    sheet.pixels.resize(std::size_t(PageSize) * PageSize * sheet.BytesPerPixel());
    // The new page may move the others in memory, so a Page reference holds only until the next
    // call.
    _pages.push_back({std::make_shared<Texture>(std::move(sheet)), 0, 0, image.height});
    return _pages.back();
}

void GlyphAtlas::Trim() {
    if (_pages.size() <= MaxPages) return;
    _glyphs.clear();
    _pages.clear();
}

} // namespace engine
