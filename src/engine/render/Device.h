#pragma once

#include "engine/render/Texture.h"

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

struct SDL_Window;

namespace engine {

class RenderTarget;

// What no frame has used for so long leaves graphics memory.
inline constexpr std::uint64_t kKeptFrames = 600;

// The graphics context (OpenGL ES 3), with a window or without. There is one per process;
// everything that draws finds it by Device::Get(). Code that draws includes <GLES3/gl3.h> in its
// .cpp.
//
// Drawing always goes into a RenderTarget, whose first row is the top one, as in every Image: clip
// space, viewport and scissor therefore have y pointing down (-1 is the top edge). Front faces are
// clockwise to the viewer, which OpenGL takes for counter-clockwise.
class Device {
public:
    struct Options {
        std::string title;
        int width = 1280, height = 720;
        bool window = true; // without one, no display is needed
    };

    // Throws std::runtime_error when the machine has no OpenGL ES 3.
    explicit Device(const Options& options);
    ~Device();
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;

    static Device& Get();
    static bool Exists();

    // There is a window object also without a display, so that events have somewhere to go.
    SDL_Window* window() const { return _window; }

    // Whether OpenGL runs on the processor, without a graphics chip.
    bool isSoftware() const { return _isSoftware; }

    // The OpenGL name of the picture's copy in graphics memory, uploaded when it is new or changed.
    // Copies of pictures that are gone, or that nothing has drawn for a while, are freed by Show
    // and Collect.
    unsigned Upload(const TextureRef& texture);
    void Collect();

    // Copies the target to the window, stretched to fit, and shows it.
    void Show(const RenderTarget& target);

private:
    friend class RenderTarget;

    struct Copy {
        std::weak_ptr<Texture> source;
        unsigned name = 0;
        std::uint32_t version = 0;
        int width = 0, height = 0;
        bool owned = true; // false: its RenderTarget frees it
        std::uint64_t lastUse = 0;
    };

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    bool _isSoftware = false;
    std::unordered_map<std::uint64_t, Copy> _copies;
    std::uint64_t _frame = 0; // counts only frames in which something was drawn
    bool _isUsed = false;     // whether a copy was used in this frame
};

} // namespace engine
