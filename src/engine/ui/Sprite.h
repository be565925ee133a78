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
    float pixelsPerUnit = 1;                 // of the canvas

    static std::shared_ptr<const Sprite> Of(TextureRef texture); // all of it

    // As it was drawn, in canvas units.
    Vec2 size() const { return Vec2(width, height) / pixelsPerUnit; }
};

using SpriteRef = std::shared_ptr<const Sprite>;

// What is shown for a picture that is missing: hard to overlook.
SpriteRef MissingSprite();

// So that fields take sprites: sprite="UI_Icon_Room". A key that is not known shows as missing.
bool ReadField(std::string_view key, SpriteRef& sprite);

} // namespace engine
