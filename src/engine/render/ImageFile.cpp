/*
 * Turns picture files into 8-bit RGBA pixels whose colours are already multiplied by their alpha,
 * and writes pixels out as PNG with that multiplication undone. ReadImage loads a whole file and
 * hands its bytes to DecodeImage, which judges the size by the header before it decodes anything.
 * A picture that is turned down ends in Refuse, which logs the reason and gives back the empty
 * result.
 */
#include "engine/render/ImageFile.h"

#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <memory>
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#include <string>

namespace engine {

// Phones can't draw larger pictures. The limit also keeps a forged header from asking for
// gigabytes.
static constexpr int kLargestSide = 8192;

static std::optional<Image> Refuse(std::string_view name, std::string_view reason) {
    LogWarning("picture " + std::string(name) + ": " + std::string(reason));
    return {};
}

std::optional<Image> DecodeImage(std::span<const std::uint8_t> bytes, std::string_view name) {
    int width = 0, height = 0, channels = 0;
    if (bytes.empty()) return Refuse(name, "the file is empty");
    if (!stbi_info_from_memory(bytes.data(), int(bytes.size()), &width, &height, &channels))
        return Refuse(name, stbi_failure_reason());
    if (width > kLargestSide || height > kLargestSide) return Refuse(name, "too large");

    // The 4 asks for RGBA whatever the file holds, while `channels` still reports the file's own
    // count, needed below.
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> data(
        stbi_load_from_memory(bytes.data(), int(bytes.size()), &width, &height, &channels, 4),
        stbi_image_free);
    if (!data) return Refuse(name, stbi_failure_reason());

    Image image{width, height, Image::Format::Rgba, {}};
    image.pixels.assign(data.get(), data.get() + std::size_t(width) * height * 4);
    // Only files with alpha (grey with alpha has 2 channels) need the multiplication. Adding 127
    // rounds to the nearest value: 201 at alpha 128 gives 25855 / 255 = 101, where plain division
    // would give 100.
    if (channels == 4 || channels == 2)
        for (std::size_t i = 0; i < image.pixels.size(); i += 4)
            for (std::size_t c = 0; c < 3; ++c)
                image.pixels[i + c] =
                    std::uint8_t((image.pixels[i + c] * image.pixels[i + 3] + 127) / 255);
    return image;
}

std::optional<Image> ReadImage(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return Refuse(file.string(), "cannot be opened");
    const auto bytes = ReadToEnd<std::vector<std::uint8_t>>(stream);
    return DecodeImage(bytes, file.string());
}

Image PlaceholderImage() {
    Image image{16, 16, Image::Format::Rgba, {}};
    for (int y = 0; y < 16; ++y)
        for (int x = 0; x < 16; ++x) {
            // Squares of 4 by 4 pixels. Both colours are opaque, so they need no multiplication by
            // alpha.
            const bool light = (x / 4 + y / 4) % 2 == 0;
            const std::uint8_t cream[] = {246, 236, 221, 255}, sand[] = {232, 213, 188, 255};
            image.pixels.insert(image.pixels.end(), light ? cream : sand,
                                (light ? cream : sand) + 4);
        }
    return image;
}

bool SavePng(const Image& image, const std::filesystem::path& file) {
    const int channels = image.BytesPerPixel();
    std::vector<std::uint8_t> straight = image.pixels;
    if (channels == 4)
        for (std::size_t i = 0; i < straight.size(); i += 4) {
            // Alpha 0 has no colour to bring back and would divide by zero; 255 changes nothing.
            // In between, 101 at alpha 128 becomes 25755 / 128 = 201. The cap catches colours
            // greater than their alpha.
            const int alpha = straight[i + 3];
            for (std::size_t c = 0; alpha > 0 && alpha < 255 && c < 3; ++c)
                straight[i + c] = std::uint8_t(std::min(255, straight[i + c] * 255 / alpha));
        }
    if (stbi_write_png(file.c_str(), image.width, image.height, channels, straight.data(),
                       image.width * channels))
        return true;
    LogWarning("cannot write " + file.string());
    return false;
}

} // namespace engine
