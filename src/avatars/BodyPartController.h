#pragma once

#include "avatars/BodySkinManager.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Sprite.h"

namespace engine {
class Material;
class SkinnedMeshRenderer;
} // namespace engine

// The mesh of a body part, in the colours and with the stickers of its record.
class BodyPartController : public engine::Component {
public:
    // Makes the part as a separate object, not yet on any skeleton. Null if its model isn't loaded
    // or has no such part.
    static BodyPartController* GetChildBodyPart(BodySkinManager::Record record, int sexType);

    // The same without bones, for pictures: in the pose that the model file has.
    static engine::SceneObject* GetChildBodyPartMesh(const BodySkinManager::Record& record,
                                                     int sexType);
    // The same for any model of content/models/avatars, in its own colours.
    static engine::SceneObject* GetMesh(const std::string& key);

    void SetColor(int index);
    void SetStickerColor(int index);
    void SetSticker(int index);
    void ApplyAllColor();
    void ApplyAllSticker();

    engine::SkinnedMeshRenderer& skinnedMeshRenderer() const { return *_skinnedMeshRenderer; }
    const BodySkinManager::Record& bodySkinData() const { return _bodySkinData; }

private:
    // A slot, and the material that it paints: a copy that only this part uses.
    struct Place {
        const BodyPartMaterial* slot = nullptr;
        std::shared_ptr<engine::Material> material;

        explicit operator bool() const { return slot && material; }
    };
    Place FindPlace(int index, const char* caller) const;
    void ShowSticker(int idSticker, const engine::Sprite& picture);

    engine::Ref<engine::SkinnedMeshRenderer> _skinnedMeshRenderer;
    BodySkinManager::Record _bodySkinData;
};
