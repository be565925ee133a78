#include "engine/render/TexturePages.h"

#include "engine/render/Texture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {

static constexpr std::uint64_t kKeptFrames = 600;
static constexpr int kSmallest = 64, kLargest = 2048;

// Pages of about 4 million pixels, but at least two layers.
static int LayersFor(int size) {
    return std::clamp((1 << 22) / (size * size), 2, 64);
}

static int SizeFor(const Texture& texture) {
    const auto longest = unsigned(std::max(texture.width(), texture.height()));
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
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, std::bit_width(unsigned(size)), GL_RGBA8, size, size,
                   LayersFor(size));
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    page.taken[0] = true;
    _pages.push_back(std::move(page));
    return {std::int16_t(_pages.size() - 1), 0};
}

TexturePages::Place TexturePages::Find(const Texture* texture) {
    static const Texture white(Image{1, 1, Image::Format::Rgba, {255, 255, 255, 255}});
    // A camera's picture has no pixels in memory and cannot be worn.
    if (!texture || texture->image().pixels.empty()) texture = &white;
    Entry& entry = _entries[texture->id()];
    entry.lastUse = _frame;
    const int size = SizeFor(*texture);
    if (entry.place.page >= 0 && entry.version == texture->version() && entry.size == size)
        return entry.place;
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

// Bilinear, four channels; a picture of one channel becomes white with that opacity.
static std::vector<std::uint8_t> ScaleTo(const Image& image, int size) {
    if (image.width == size && image.height == size && image.format == Image::Format::Rgba)
        return image.pixels;
    std::vector<std::uint8_t> out(std::size_t(size) * size * 4);
    const int channels = image.BytesPerPixel();
    for (int y = 0; y < size; ++y) {
        const float fy =
            std::clamp((y + 0.5f) * image.height / size - 0.5f, 0.0f, image.height - 1.0f);
        const int y0 = int(fy), y1 = std::min(y0 + 1, image.height - 1);
        for (int x = 0; x < size; ++x) {
            const float fx =
                std::clamp((x + 0.5f) * image.width / size - 0.5f, 0.0f, image.width - 1.0f);
            const int x0 = int(fx), x1 = std::min(x0 + 1, image.width - 1);
            const auto at = [&](int px, int py, int c) {
                const std::size_t pixel = std::size_t(py) * image.width + px;
                return float(image.pixels[pixel * channels + (channels == 4 ? c : 0)]);
            };
            for (int c = 0; c < 4; ++c) {
                const float top = std::lerp(at(x0, y0, c), at(x1, y0, c), fx - x0);
                const float bottom = std::lerp(at(x0, y1, c), at(x1, y1, c), fx - x0);
                out[(std::size_t(y) * size + x) * 4 + c] =
                    std::uint8_t(std::lerp(top, bottom, fy - y0) + 0.5f);
            }
        }
    }
    return out;
}

static std::vector<std::uint8_t> Halve(const std::vector<std::uint8_t>& pixels, int size) {
    const int half = size / 2;
    std::vector<std::uint8_t> out(std::size_t(half) * half * 4);
    for (int y = 0; y < half; ++y) {
        const std::uint8_t* top = &pixels[std::size_t(y) * 2 * size * 4];
        const std::uint8_t* bottom = top + size * 4;
        for (int i = 0; i < half * 4; ++i) {
            const int x = i / 4 * 8 + i % 4;
            out[std::size_t(y) * half * 4 + i] =
                std::uint8_t((top[x] + top[x + 4] + bottom[x] + bottom[x + 4] + 2) / 4);
        }
    }
    return out;
}

void TexturePages::Upload(const Place& place, int size, const Image& image) {
    std::vector<std::uint8_t> pixels = ScaleTo(image, size);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name(place.page));
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (int level = 0;; ++level, size /= 2) {
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, place.layer, size, size, 1, GL_RGBA,
                        GL_UNSIGNED_BYTE, pixels.data());
        if (size == 1) return;
        pixels = Halve(pixels, size);
    }
}

void TexturePages::EndFrame() {
    ++_frame;
    std::erase_if(_entries, [this](const auto& each) {
        const Entry& entry = each.second;
        if (entry.lastUse + kKeptFrames >= _frame) return false;
        _pages[std::size_t(entry.place.page)].taken[std::size_t(entry.place.layer)] = false;
        return true;
    });
}

} // namespace engine
