#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <memory>

namespace engine {

// A framebuffer of our own: colour with alpha (premultiplied) and depth.
class RenderTarget {
public:
    // Smooth targets are multisampled, for pictures that are small or have transparent edges. They
    // take up to nine times the memory of others. Call `Resolve` when one is finished.
    enum Edges { Rough, Smooth };

    RenderTarget(int width, int height, Edges edges = Rough);

    // Draws into an existing picture, which may be shown already.
    explicit RenderTarget(TextureRef texture, Edges edges = Rough);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }

    // From here on only this part is drawn and cleared; the rest stays. In pixels, y down.
    void DrawOnly(const Rect& part) { _part = part; }
    void DrawAll() { _part = {Vec2(0), {_width, _height}}; }
    const Rect& part() const { return _part; }

    // Lets OpenGL draw into this target, with the viewport over all of it.
    void Bind() const;
    // The same without multisampling, several times faster: for what is drawn last and smooths its
    // own edges.
    void BindResolved() const;
    void Clear(float r, float g, float b, float a) const;
    void Resolve() const;

    // The target as a picture that can be drawn like any other. Its pixels in memory stay empty;
    // it counts as changed whenever something may be drawn into it.
    const TextureRef& texture() const { return _texture; }

    // Waits for the drawing to end and copies the pixels.
    Image Read() const;

    // The framebuffer that holds the finished picture.
    unsigned framebuffer() const { return _resolved; }

private:
    struct Samples;

    void Bind(unsigned frame) const;
    void BindColor() const;

    int _width, _height;
    Rect _part;
    Edges _edges;
    unsigned _resolved = 0, _color = 0;
    mutable unsigned _depth = 0;               // made when something is drawn that needs it
    mutable std::unique_ptr<Samples> _samples; // made when first drawn
    mutable bool _isResolved = true;
    TextureRef _texture;
};

} // namespace engine
