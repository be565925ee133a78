/*
 * Makes sprites from textures and finds them by key for the fields of files.
 */
#include "engine/ui/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/ImageFile.h"

namespace engine {

SpriteRef Sprite::Of(TextureRef texture) {
    Sprite sprite;
    sprite.width = texture->width();
    sprite.height = texture->height();
    // Moved last, because the lines above still read the size from it.
    sprite.texture = std::move(texture);
    return std::make_shared<const Sprite>(std::move(sprite));
}

SpriteRef MissingSprite() {
    // Made at the first need and then shared.
    static const SpriteRef missing = Sprite::Of(std::make_shared<Texture>(PlaceholderImage()));
    return missing;
}

bool ReadField(std::string_view key, SpriteRef& sprite) {
    // An empty key means no sprite, which is not an error.
    if (key.empty()) {
        sprite = nullptr;
        return true;
    }
    sprite = World::Current().System<Assets>().Get<Sprite>(key);
    if (!sprite) sprite = MissingSprite();
    return true;
}

} // namespace engine
