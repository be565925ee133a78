/*
 * Lets OpenGL draw into a texture that is shown like any other picture. `_resolved` holds the
 * finished colours: a rough target draws straight into it, a smooth one into multisampled buffers
 * that Resolve copies over. Depth buffers and samples are made on first use, which is why const
 * methods change mutable members. Framebuffer, viewport and scissor are global state in OpenGL, so
 * a target must be bound again after another was drawn or this one was resolved.
 */
#include "engine/render/RenderTarget.h"

#include "engine/render/Device.h"
#include "engine/render/GpuTexture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {

static unsigned MakeRenderbuffer(GLenum format, int width, int height, int samples) {
    unsigned name = 0;
    glGenRenderbuffers(1, &name);
    glBindRenderbuffer(GL_RENDERBUFFER, name);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    return name;
}

static void CheckFramebuffer() {
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("the graphics driver refuses a render target");
}

// The multisampled buffers of a smooth target.
struct RenderTarget::Samples {
    Samples(int width, int height) {
        int samples = 0;
        glGetIntegerv(GL_MAX_SAMPLES, &samples);
        samples = std::min(samples, 4);
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        color = MakeRenderbuffer(GL_RGBA8, width, height, samples);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, color);
        depth = MakeRenderbuffer(GL_DEPTH24_STENCIL8, width, height, samples);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                                  depth);
        CheckFramebuffer();
    }
    ~Samples() {
        glDeleteFramebuffers(1, &frame);
        glDeleteRenderbuffers(1, &color);
        glDeleteRenderbuffers(1, &depth);
    }

    unsigned frame = 0, color = 0, depth = 0;
};

// A side of 0 or less becomes 1, since a framebuffer with an empty attachment is incomplete.
RenderTarget::RenderTarget(int width, int height, Edges edges)
    : RenderTarget(std::make_shared<Texture>(
                       Image{std::max(width, 1), std::max(height, 1), Image::Format::Rgba, {}}),
                   edges) {}

// Members are initialized in the order of their declaration. `_texture` comes last, so the size is
// read before the reference is moved away, and `_part` can already use that size.
RenderTarget::RenderTarget(TextureRef texture, Edges edges)
    : _width(texture->width()), _height(texture->height()), _part{Vec2(0), {_width, _height}},
      _edges(edges), _texture(std::move(texture)) {
    _color = MakeGpuTexture(GL_RGBA8, _width, _height);
    glGenFramebuffers(1, &_resolved);
    glBindFramebuffer(GL_FRAMEBUFFER, _resolved);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _color, 0);
    CheckFramebuffer();

    // Enters `_color` among the device's copies under the texture's id, which ties what is drawn
    // here to the picture that others show.
    Device::Get()._copies[_texture->id()] = {_texture, _color,  _texture->version(),
                                             _width,   _height, false};
}

RenderTarget::~RenderTarget() {
    // The entry goes before `_color` is deleted, so that it never names a deleted texture.
    if (Device::Exists()) Device::Get()._copies.erase(_texture->id());
    _texture->Edit(); // marks it as changed: where it is still shown, it is empty now
    glDeleteFramebuffers(1, &_resolved);
    glDeleteTextures(1, &_color);
    // OpenGL ignores the name 0, so a depth buffer that was never made needs no check.
    glDeleteRenderbuffers(1, &_depth);
}

void RenderTarget::Bind(unsigned frame) const {
    _texture->Edit();
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, _width, _height);
    glEnable(GL_SCISSOR_TEST);
    const Vec2 size = _part.Size();
    // The scissor limits glClear too; that is how Clear spares the rest of the picture.
    glScissor(int(_part.min.x), int(_part.min.y), int(size.x), int(size.y));
}

void RenderTarget::BindColor() const {
    if (_edges == Smooth) {
        if (!_samples) _samples = std::make_unique<Samples>(_width, _height);
        // Whatever is drawn next makes the resolved copy outdated.
        _isResolved = false;
    }
    Bind(_edges == Smooth ? _samples->frame : _resolved);
}

void RenderTarget::Bind() const {
    BindColor();
    // The samples bring their own depth buffer. For a rough target it is attached to `_resolved`,
    // which BindColor has just bound, and stays there, so this happens once.
    if (_edges == Smooth || _depth) return;
    _depth = MakeRenderbuffer(GL_DEPTH24_STENCIL8, _width, _height, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
}

// Drawing here goes on top of the resolved picture. If a smooth target is bound and resolved again
// later, the copy overwrites it.
void RenderTarget::BindResolved() const {
    Resolve();
    Bind(_resolved);
}

void RenderTarget::Clear(float r, float g, float b, float a) const {
    BindColor();
    // The masks apply to glClear as well; one left off by earlier drawing would keep old contents.
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    glClearColor(r, g, b, a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void RenderTarget::Resolve() const {
    // Starts as true, and only BindColor on a smooth target resets it, after making the samples.
    // Rough targets therefore return here, where `_samples` is null.
    if (std::exchange(_isResolved, true)) return;
    // The scissor would cut the copy as well and leave old pixels outside the part. It stays off
    // until the next Bind.
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _samples->frame);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _resolved);
    glBlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
}

Image RenderTarget::Read() const {
    // glReadPixels can't read multisampled buffers, so the samples must be resolved first.
    Resolve();
    Image image{_width, _height, Image::Format::Rgba, {}};
    image.pixels.resize(std::size_t(_width) * _height * 4);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _resolved);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    return image;
}

} // namespace engine
