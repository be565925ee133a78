#include "engine/render/Texture.h"

#include <atomic>
#include <utility>

namespace engine {

static std::uint64_t NextId() {
    static std::atomic<std::uint64_t> last = 0;
    return ++last;
}

Texture::Texture(Image image) : _image(std::move(image)), _id(NextId()) {}

Image& Texture::Edit() {
    ++_version;
    return _image;
}

} // namespace engine
