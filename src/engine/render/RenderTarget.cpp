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
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, width,
                                     height);
    return name;
}

RenderTarget::RenderTarget(int width, int height, int samples)
    : RenderTarget(std::make_shared<Texture>(
                       Image{std::max(width, 1), std::max(height, 1), Image::Format::Rgba, {}}),
                   samples) {}

RenderTarget::RenderTarget(TextureRef texture, int samples)
    : _width(texture->width()), _height(texture->height()), _samples(samples),
      _texture(std::move(texture)) {
    _color = MakeGpuTexture(GL_RGBA8, _width, _height);

    glGenFramebuffers(1, &_resolved);
    glBindFramebuffer(GL_FRAMEBUFFER, _resolved);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _color, 0);
    _drawn = _resolved;
    if (_samples > 1) {
        glGenFramebuffers(1, &_drawn);
        glBindFramebuffer(GL_FRAMEBUFFER, _drawn);
        _sampledColor = MakeRenderbuffer(GL_RGBA8, _width, _height, _samples);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                                  _sampledColor);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("the graphics driver refuses a render target");

    Device::Get()._copies[_texture->id()] = {_texture, _color,  _texture->version(),
                                             _width,   _height, false};
}

RenderTarget::~RenderTarget() {
    if (Device::Exists()) Device::Get()._copies.erase(_texture->id());
    glDeleteFramebuffers(1, &_resolved);
    if (_drawn != _resolved) glDeleteFramebuffers(1, &_drawn);
    glDeleteTextures(1, &_color);
    glDeleteRenderbuffers(1, &_sampledColor);
    glDeleteRenderbuffers(1, &_depth);
}

void RenderTarget::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, _drawn);
    glViewport(0, 0, _width, _height);
    _isResolved = false;
    if (_depth) return;
    _depth = MakeRenderbuffer(GL_DEPTH24_STENCIL8, _width, _height, _samples);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, _depth);
}

void RenderTarget::BindResolved() const {
    Resolve();
    glBindFramebuffer(GL_FRAMEBUFFER, _resolved);
    glViewport(0, 0, _width, _height);
}

void RenderTarget::Clear(float r, float g, float b, float a) const {
    Bind();
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glDepthMask(GL_TRUE);
    glClearColor(r, g, b, a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void RenderTarget::Resolve() const {
    if (_drawn == _resolved || std::exchange(_isResolved, true)) return;
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _drawn);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _resolved);
    glBlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
}

Image RenderTarget::Read() const {
    Resolve();
    Image image{_width, _height, Image::Format::Rgba, {}};
    image.pixels.resize(std::size_t(_width) * _height * 4);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _resolved);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    return image;
}

} // namespace engine
