#pragma once

#include "engine/render/Texture.h"

namespace engine {

// A framebuffer of our own: colour with alpha (premultiplied) and depth.
class RenderTarget {
public:
    // For pictures that are small, or have to keep transparent edges.
    static constexpr int Smooth = 4;

    // With more than one sample, edges are smoothed; `Resolve` then makes the picture readable.
    RenderTarget(int width, int height, int samples = 1);

    // As the contents of a picture that others already hold.
    explicit RenderTarget(TextureRef texture, int samples = 1);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }

    // Makes it what is drawn into, with the viewport over all of it.
    void Bind() const;
    // The same for what smooths its own edges and comes last: it is several times faster.
    void BindResolved() const;
    void Clear(float r, float g, float b, float a) const;
    void Resolve() const;

    // The target as a picture that can be drawn like any other. Its pixels in memory stay empty.
    const TextureRef& texture() const { return _texture; }

    // Waits for the drawing to end and copies the pixels.
    Image Read() const;

    // The framebuffer that holds the finished picture.
    unsigned framebuffer() const { return _resolved; }

private:
    int _width, _height, _samples;
    unsigned _drawn = 0, _resolved = 0;
    unsigned _color = 0, _sampledColor = 0;
    mutable unsigned _depth = 0; // made when something is drawn that needs it
    mutable bool _isResolved = false;
    TextureRef _texture;
};

} // namespace engine
