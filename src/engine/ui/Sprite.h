#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

// A picture for the interface: a texture or a part of one. Lengths are pixels of the texture.
struct Sprite {
    std::string name;
    TextureRef texture;
    int x = 0, y = 0, width = 0, height = 0; // from the texture's upper left corner
    Vec4 border{0};                          // left, top, right, bottom: not stretched
    float pixelsPerUnit = 1;                 // pixels of the texture per canvas unit

    static std::shared_ptr<const Sprite> Of(TextureRef texture); // the whole texture

    // Its natural size, in canvas units.
    Vec2 size() const { return Vec2(width, height) / pixelsPerUnit; }
};

using SpriteRef = std::shared_ptr<const Sprite>;

// Shown in place of a missing picture: hard to overlook.
SpriteRef MissingSprite();

// Lets files name sprites: sprite="UI_Icon_Room". An unknown key shows the missing sprite.
bool ReadField(std::string_view key, SpriteRef& sprite);

} // namespace engine
