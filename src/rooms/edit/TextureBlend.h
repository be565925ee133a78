#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"

#include <memory>
#include <string_view>

class ObjectRoomController;
class TextureCatalogItem;

namespace engine {
class Material;
class MeshRenderer;
} // namespace engine

// Fades the texture of a painted part into the next one. It sits on a child of the model that lies
// just over that part and is visible only during the fade.
class TextureBlend : public engine::Component, public IReceiveLoadedItem {
public:
    // Adds one for each band of a wall, or one for a floor. Other objects get none.
    static void AddTo(ObjectRoomController& object);

    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override;

protected:
    TextureBlend(std::string_view material, AUDIO_CLIPS sound)
        : _materialKey(material), _sound(sound) {}

    // Sets the offset or tiling of the two textures.
    virtual void Lay(engine::Material& material, const TextureCatalogItem& before,
                     const TextureCatalogItem& after) const = 0;

private:
    void Init(ObjectRoomController& object, int part, engine::MeshRenderer& painted);
    void OnChangeTexture(int part, int textureId);
    void Start();

    std::string_view _materialKey; // a material that can show both textures
    AUDIO_CLIPS _sound;
    engine::Ref<ObjectRoomController> _objectRoomController;
    int _part = 0;
    engine::Ref<engine::MeshRenderer> _painted;
    std::shared_ptr<engine::Material> _material;
    int _textureId = 0; // the one that the part has, or is about to get
    engine::Tween _running;
};

struct WallEffectController final : TextureBlend {
    WallEffectController()
        : TextureBlend("WallEffect/Material_Tapiz_Anim", AUDIO_CLIPS::EFFECT_WALL) {}
    void Lay(engine::Material& material, const TextureCatalogItem& before,
             const TextureCatalogItem& after) const override;
};

struct FloorEffectController final : TextureBlend {
    FloorEffectController()
        : TextureBlend("WallEffect/Material_FloorTapiz_Anim", AUDIO_CLIPS::EFFECT_FLOOR) {}
    void Lay(engine::Material& material, const TextureCatalogItem& before,
             const TextureCatalogItem& after) const override;
};
