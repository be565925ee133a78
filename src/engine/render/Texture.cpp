/*
 * Gives textures their ids and change counts, and reads an image's pixels from its file or its
 * vector alike.
 */
#include "engine/render/Texture.h"

#include "engine/render/PixelFile.h"

#include <atomic>
#include <utility>

namespace engine {

static std::uint64_t NextId() {
    static std::atomic<std::uint64_t> last = 0;
    // The first id is 1; being atomic, it stays unique across threads.
    return ++last;
}

std::size_t Image::size() const {
    return file ? file->size() : pixels.size();
}
const std::uint8_t* Image::data() const {
    return file ? file->data() : pixels.data();
}

Texture::Texture(Image image) : _image(std::move(image)), _id(NextId()) {}

Image& Texture::Edit() {
    ++_version;
    return _image;
}

} // namespace engine
