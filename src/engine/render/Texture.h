#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class PixelFile;

// Pixels, top row first. Colour pictures hold premultiplied RGBA.
struct Image {
    enum class Format : std::uint8_t { Rgba, Alpha };

    int width = 0, height = 0;
    Format format = Format::Rgba;
    std::vector<std::uint8_t> pixels;
    std::shared_ptr<const PixelFile> file = {}; // instead of `pixels`, for large fixed pictures
    // Mipmaps keep it smooth where it is drawn much smaller than it is, for a third more memory.
    // Only colour pictures can have them.
    bool hasMipmaps = false;

    int BytesPerPixel() const { return format == Format::Rgba ? 4 : 1; }
    std::size_t size() const;
    const std::uint8_t* data() const;
};

// A picture that can be drawn. It is plain data until the renderer first draws it, so that screens
// can be laid out and tested without a graphics context. Shared by reference.
class Texture {
public:
    explicit Texture(Image image);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return _image.width; }
    int height() const { return _image.height; }
    const Image& image() const { return _image; }

    // Unique in the process and never used again: the renderer's key for its own copy.
    std::uint64_t id() const { return _id; }

    // Grows with every change, so that the renderer knows when its copy is stale.
    std::uint32_t version() const { return _version; }

    // Gives the pixels for writing and marks the picture as changed.
    Image& Edit();

private:
    Image _image;
    std::uint64_t _id;
    std::uint32_t _version = 0;
};

using TextureRef = std::shared_ptr<Texture>;

} // namespace engine
