#include "engine/render/Device.h"

#include "engine/render/GpuTexture.h"
#include "engine/render/PixelFile.h"
#include "engine/render/Pixels.h"
#include "engine/render/RenderTarget.h"

#include <GLES3/gl3.h>
#include <SDL.h>
#include <bit>
#include <cstring>
#include <malloc.h>
#include <stdexcept>
#include <utility>

namespace engine {

static Device* currentDevice = nullptr;

Device& Device::Get() {
    if (!currentDevice) throw std::logic_error("drawing needs a Device");
    return *currentDevice;
}

bool Device::Exists() {
    return currentDevice != nullptr;
}

Device::Device(const Options& options) {
    if (currentDevice) throw std::logic_error("there is one Device per process");
    // Drawing in software allocates large buffers in every frame: keep their memory.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);

    if (!options.window) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1"); // the back key closes panels, not the game
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");       // the mouse button acts as a finger
    // The click that brings the window to the front is a touch, too.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS) != 0)
        throw std::runtime_error(std::string("no display: ") + SDL_GetError());
    // Without a display the library falls back to a window that nobody can see.
    if (options.window && !SDL_getenv("SDL_VIDEODRIVER") &&
        SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS);
        throw std::runtime_error(
            "there is no display; --headless --drive FILE plays without one and takes pictures");
    }

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    _window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED,
                               SDL_WINDOWPOS_CENTERED, options.width, options.height, flags);
    if (_window) _context = SDL_GL_CreateContext(_window);
    if (!_context) {
        const std::string reason = SDL_GetError();
        if (_window) SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS);
        throw std::runtime_error("no OpenGL ES 3: " + reason);
    }
    SDL_GL_SetSwapInterval(options.window ? 1 : 0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    _isSoftware = renderer && std::string_view(renderer).starts_with("llvmpipe");
    currentDevice = this;
}

Device::~Device() {
    for (auto& [id, copy] : _copies)
        if (copy.owned) glDeleteTextures(1, &copy.name);
    currentDevice = nullptr;
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_EVENTS);
}

// The picture, and its mipmaps as long as both sides are even.
static int Levels(const Image& image) {
    return image.hasMipmaps ? 1 + std::countr_zero(unsigned(image.width | image.height)) : 1;
}

// A picture with one channel is read as white with that opacity, so that it can be drawn like
// others: (1, 1, 1, a) premultiplied is (a, a, a, a).
static unsigned MakeTexture(const Image& image) {
    const bool alpha = image.format == Image::Format::Alpha;
    const unsigned name =
        MakeGpuTexture(alpha ? GL_R8 : GL_RGBA8, image.width, image.height, Levels(image));
    if (alpha)
        for (GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    return name;
}

// Fills all levels but the first. glGenerateMipmap would hold up a frame on a computer without a
// graphics chip.
static void UploadMipmaps(const Image& image) {
    std::vector<Pixel> pixels(std::size_t(image.width) * image.height);
    std::memcpy(pixels.data(), image.data(), pixels.size() * sizeof(Pixel));
    for (int level = 1; level < Levels(image); ++level) {
        pixels = Halve(pixels, image.width >> (level - 1));
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, image.width >> level, image.height >> level,
                        GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    }
}

static const TextureRef& Nothing() {
    static const auto nothing =
        std::make_shared<Texture>(Image{1, 1, Image::Format::Rgba, {0, 0, 0, 0}});
    return nothing;
}

unsigned Device::Upload(const TextureRef& texture) {
    // A camera's picture is transparent as long as nothing has been drawn into it.
    if (texture->image().size() == 0 && !_copies.contains(texture->id())) return Upload(Nothing());

    Copy& copy = _copies[texture->id()];
    copy.lastUse = _frame;
    _isUsed = true;
    if (copy.name && (copy.version == texture->version() || !copy.owned)) return copy.name;

    const Image& image = texture->image();
    const std::size_t bytes = std::size_t(image.width) * image.height * image.BytesPerPixel();
    if (image.width <= 0 || image.height <= 0 || image.size() < bytes)
        throw std::logic_error("a picture without its pixels cannot be drawn");

    if (copy.name && (copy.width != image.width || copy.height != image.height)) {
        glDeleteTextures(1, &copy.name);
        copy.name = 0;
    }
    if (!copy.name)
        copy = {texture, MakeTexture(image), 0, image.width, image.height, true, _frame};
    copy.version = texture->version();
    const GLenum format = image.format == Image::Format::Alpha ? GL_RED : GL_RGBA;
    glBindTexture(GL_TEXTURE_2D, copy.name);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, image.width, image.height, format, GL_UNSIGNED_BYTE,
                    image.data());
    if (image.hasMipmaps) UploadMipmaps(image);
    if (image.file) image.file->Rest();
    return copy.name;
}

void Device::Collect() {
    // Counts only frames that draw: a still screen draws nothing, but still needs its textures.
    _frame += std::exchange(_isUsed, false);
    std::erase_if(_copies, [this](const auto& entry) {
        const Copy& copy = entry.second;
        const bool isUsed = !copy.owned || copy.lastUse + kKeptFrames >= _frame;
        if (isUsed && !copy.source.expired()) return false;
        if (copy.owned) glDeleteTextures(1, &copy.name);
        return true;
    });
}

void Device::Show(const RenderTarget& target) {
    target.Resolve();
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target.framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const bool fits = width == target.width() && height == target.height();
    glBlitFramebuffer(0, 0, target.width(), target.height(), 0, height, width, 0,
                      GL_COLOR_BUFFER_BIT, fits ? GL_NEAREST : GL_LINEAR);
    SDL_GL_SwapWindow(_window);
    Collect();
}

} // namespace engine
