/*
 * Keeps pictures as layers of shared array textures, so that many can be drawn with one binding.
 * Find looks up a texture's entry by id, takes a layer if it has none, and uploads the pixels,
 * scaled to a square, when the version or size has changed. EndFrame frees the layers of textures
 * that Find hasn't been asked for lately, so a place should be fetched anew rather than kept. The
 * pages themselves stay until the end.
 */
#include "engine/render/TexturePages.h"

#include "engine/render/Device.h"
#include "engine/render/Pixels.h"
#include "engine/render/Texture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace engine {

static constexpr int kSmallest = 64, kLargest = 2048;

// Pages of about a million pixels, or more, so that a few large pictures can share one.
static int LayersFor(int size) {
    // Size 64 would give 256 layers and is held to 64; 256 gives 16, 512 gives 4, 1024 is raised
    // from 1 to 4, and 2048 from 0 to 1.
    return std::clamp((1 << 20) / (size * size), size > 1024 ? 1 : 4, 64);
}

static int SizeFor(const Texture& texture) {
    const auto longest = unsigned(std::max(texture.width(), texture.height()));
    // The next power of two: 300 x 200 goes to 512, while 5000 is scaled down to 2048.
    return int(std::clamp(std::bit_ceil(longest), unsigned(kSmallest), unsigned(kLargest)));
}

TexturePages::~TexturePages() {
    for (const Page& page : _pages)
        glDeleteTextures(1, &page.name);
}

TexturePages::Place TexturePages::Take(int size) {
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        if (_pages[i].size != size) continue;
        const auto free = std::ranges::find(_pages[i].taken, false);
        if (free == _pages[i].taken.end()) continue;
        *free = true;
        return {std::int16_t(i), std::int16_t(free - _pages[i].taken.begin())};
    }
    Page page{.size = size, .taken = std::vector<bool>(std::size_t(LayersFor(size)))};
    glGenTextures(1, &page.name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, page.name);
    // One level for each halving down to a single pixel: bit_width(512) is 10, for 512 to 1.
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, std::bit_width(unsigned(size)), GL_RGBA8, size, size,
                   LayersFor(size));
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    page.taken[0] = true;
    _pages.push_back(std::move(page));
    // A place holds the page's index, which stays valid because no page is ever removed from the
    // vector.
    return {std::int16_t(_pages.size() - 1), 0};
}

TexturePages::Place TexturePages::Find(const Texture* texture) {
    static const Texture white(Image{1, 1, Image::Format::Rgba, {255, 255, 255, 255}});
    // A camera's picture has no pixels in memory: surfaces can't show it, and are white instead.
    if (!texture || texture->image().size() == 0) texture = &white;
    Entry& entry = _entries[texture->id()];
    entry.lastUse = _frame;
    const int size = SizeFor(*texture);
    // If only the version differs, the entry keeps its layer and the new pixels overwrite the old.
    if (entry.place.page >= 0 && entry.version == texture->version() && entry.size == size)
        return entry.place;
    // Another size needs another page, so the old layer is freed first.
    if (entry.place.page >= 0 && entry.size != size) {
        _pages[std::size_t(entry.place.page)].taken[std::size_t(entry.place.layer)] = false;
        entry.place = {};
    }
    if (entry.place.page < 0) entry.place = Take(size);
    entry.size = size;
    entry.version = texture->version();
    Upload(entry.place, size, texture->image());
    return entry.place;
}

namespace {

Pixel Mix(Pixel a, Pixel b, Pixel part) { // part: the weight of b, 0..256
    // Mixes two channels at once, with an empty byte above each for the product. The weights add
    // up to 256, so it is at most 255 * 256 and can't spill over. Values 100 and 200 with part 64
    // give (19200 + 12800) / 256 = 125. The odd channels aren't shifted back, as their product
    // already lies one byte higher.
    const Pixel even = ((a & kEven) * (256 - part) + (b & kEven) * part) >> 8 & kEven;
    const Pixel odd = (a >> 8 & kEven) * (256 - part) + (b >> 8 & kEven) * part;
    return even | (odd & ~kEven);
}

// A picture of one channel becomes white with that opacity.
std::vector<Pixel> PixelsOf(const Image& image) {
    std::vector<Pixel> pixels(std::size_t(image.width) * image.height);
    // The multiplication copies the opacity to all four bytes: 0x80 becomes 0x80808080, white at
    // half opacity in premultiplied colour.
    if (image.format == Image::Format::Rgba)
        std::memcpy(pixels.data(), image.data(), pixels.size() * sizeof(Pixel));
    else
        std::transform(image.data(), image.data() + pixels.size(), pixels.begin(),
                       [](std::uint8_t alpha) { return alpha * 0x01010101u; });
    return pixels;
}

// Scales with bilinear filtering.
std::vector<Pixel> ScaleTo(const Image& image, int size) {
    std::vector<Pixel> from = PixelsOf(image);
    if (image.width == size && image.height == size) return from;
    struct Between {
        int first, second;
        Pixel part;
    };
    const auto place = [size](int i, int length) {
        // Matches the centers of pixels. From 2 pixels to 4, i = 1 gives 1.5 * 2 / 4 - 0.5 = 0.25:
        // pixels 0 and 1 with part 64. At i = 0 it would be -0.25, and is held at the edge.
        const float at = std::clamp((i + 0.5f) * length / size - 0.5f, 0.0f, length - 1.0f);
        return Between{int(at), std::min(int(at) + 1, length - 1), Pixel((at - int(at)) * 256)};
    };
    std::vector<Between> columns;
    for (int x = 0; x < size; ++x)
        columns.push_back(place(x, image.width));
    std::vector<Pixel> out;
    out.reserve(std::size_t(size) * size);
    for (int y = 0; y < size; ++y) {
        const Between row = place(y, image.height);
        const Pixel* top = &from[std::size_t(row.first) * image.width];
        const Pixel* bottom = &from[std::size_t(row.second) * image.width];
        for (const Between& x : columns)
            out.push_back(Mix(Mix(top[x.first], top[x.second], x.part),
                              Mix(bottom[x.first], bottom[x.second], x.part), row.part));
    }
    return out;
}

} // namespace

void TexturePages::Upload(const Place& place, int size, const Image& image) {
    std::vector<Pixel> pixels = ScaleTo(image, size);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name(place.page));
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (int level = 0;; ++level, size /= 2) {
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, place.layer, size, size, 1, GL_RGBA,
                        GL_UNSIGNED_BYTE, pixels.data());
        if (size == 1) return;
        // Halve needs the size before it is halved; the loop's header halves it afterwards.
        pixels = Halve(pixels, size);
    }
}

void TexturePages::EndFrame() {
    ++_frame;
    std::erase_if(_entries, [this](const auto& each) {
        const Entry& entry = each.second;
        if (entry.lastUse + kKeptFrames >= _frame) return false;
        // The layer is only marked as free. A texture that comes back gets a new entry and is
        // uploaded again.
        _pages[std::size_t(entry.place.page)].taken[std::size_t(entry.place.layer)] = false;
        return true;
    });
}

} // namespace engine
