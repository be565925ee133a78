#include "engine/ui/Sprite.h"

#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/ImageFile.h"

namespace engine {

static SpriteSource& Source() {
    static SpriteSource source = [](std::string_view key) -> SpriteRef {
        return World::Current().System<Assets>().Get<Sprite>(key);
    };
    return source;
}

void SetSpriteSource(SpriteSource source) {
    Source() = std::move(source);
}

SpriteRef Sprite::Of(TextureRef texture) {
    Sprite sprite;
    sprite.width = texture->width();
    sprite.height = texture->height();
    sprite.texture = std::move(texture);
    return std::make_shared<const Sprite>(std::move(sprite));
}

SpriteRef MissingSprite() {
    static const SpriteRef missing = Sprite::Of(std::make_shared<Texture>(PlaceholderImage()));
    return missing;
}

bool ReadField(std::string_view key, SpriteRef& sprite) {
    if (key.empty()) {
        sprite = nullptr;
        return true;
    }
    sprite = Source()(key);
    if (!sprite) sprite = MissingSprite();
    return true;
}

} // namespace engine
