/*
 * Turns a loaded model into a single mesh object for one body part and paints its materials from
 * the part's record. GetChildBodyPart takes the mesh out of a temporary instance and applies
 * colours and stickers. SetColor, SetStickerColor and SetSticker read their values from the
 * record, so it has to be changed before they are called. Slot i of the record belongs to material
 * i of the mesh, and FindPlace checks both ranges. Sticker pictures go through a load, and
 * ShowSticker applies them when they arrive.
 */
#include "avatars/BodyPartController.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/Model.h"
#include "engine/render/SkinnedMeshRenderer.h"

#include <algorithm>

using engine::Image;
using engine::SceneObject;
using engine::SkinnedMeshRenderer;

ENGINE_COMPONENT(BodyPartController);

// --- Making parts ---

BodyPartController* BodyPartController::GetChildBodyPart(BodySkinManager::Record record,
                                                         int sexType) {
    if (!record) {
        Qelm_DebugConsole::ErrorLog("BodyPartController:GetChildBodyPart", "null data");
        return nullptr;
    }
    auto& world = engine::World::Current();
    const BodyPartsCatalogItem& part = *record->bodyPartCatalogItem;
    const std::string key = part.GetNamePrefab(sexType);
    // Nothing is loaded here, so the model has to be ready beforehand, as it is when
    // AvatarCustomizationSection calls from its load callback.
    const auto model = world.System<engine::Assets>().Get<engine::Model>(key);
    if (!model) return nullptr;

    SceneObject& instance = model->Instantiate(world);
    const auto& rule = BodySectionRules::GetBodySectionRule(part.bodySection);
    // Depending on the section's rule, the mesh is found under the catalog's child name or under
    // the model's own key.
    SceneObject* child = instance.FindPath(rule.useChildName ? part.childName : key);
    auto* mesh = child ? child->GetComponent<SkinnedMeshRenderer>() : nullptr;
    BodyPartController* made = nullptr;
    if (mesh) {
        // Detached first, since it would otherwise be destroyed along with the temporary instance.
        child->SetParent(nullptr);
        made = &child->AddComponent<BodyPartController>();
        made->_skinnedMeshRenderer = mesh;
        // The mesh and the record must both be set before anything is painted, because FindPlace
        // uses them without a null check.
        made->_bodySkinData = std::move(record);
        made->ApplyAllColor();
        made->ApplyAllSticker();
    }
    // Also reached when no mesh was found, so the temporary instance does not stay in the world.
    instance.DestroyNow();
    return made;
}

// A plain MeshRenderer shows the mesh without a skeleton. It takes the source's current materials,
// so colours that are already applied come along.
static SceneObject* WithoutBones(const SkinnedMeshRenderer& mesh) {
    SceneObject& object = mesh.world().AddObject("TEST");
    auto& renderer = object.AddComponent<engine::MeshRenderer>();
    renderer.SetMesh(mesh.mesh());
    renderer.SetMaterials(mesh.materials());
    return &object;
}

SceneObject* BodyPartController::GetChildBodyPartMesh(const BodySkinManager::Record& record,
                                                      int sexType) {
    BodyPartController* part = GetChildBodyPart(record, sexType);
    if (!part) return nullptr;
    SceneObject* object = WithoutBones(part->skinnedMeshRenderer());
    part->object().DestroyNow();
    return object;
}

SceneObject* BodyPartController::GetMesh(const std::string& key) {
    auto& world = engine::World::Current();
    const auto model = world.System<engine::Assets>().Get<engine::Model>(key);
    if (!model) return nullptr;
    SceneObject& instance = model->Instantiate(world);
    auto* mesh = instance.GetComponentBelow<SkinnedMeshRenderer>();
    SceneObject* object = mesh ? WithoutBones(*mesh) : nullptr;
    instance.DestroyNow();
    return object;
}

// --- Colours ---

BodyPartController::Place BodyPartController::FindPlace(int index, const char* caller) const {
    const auto& slots = _bodySkinData->bodyPartMaterial;
    const char* lacking = nullptr;
    if (index < 0 || index >= static_cast<int>(_skinnedMeshRenderer->materials().size())) {
        lacking = "Index Out of range in Material";
    } else if (index >= static_cast<int>(slots.size())) {
        lacking = "Index Out of range in bodyPartMaterial";
    }
    if (!lacking) return {&slots[index], _skinnedMeshRenderer->Own(index)};
    Qelm_DebugConsole::ErrorLog(caller, lacking,
                                "namePrefab:" + _bodySkinData->bodyPartCatalogItem->namePrefab +
                                    " index:" + std::to_string(index));
    return {};
}

static void Paint(engine::Material& material, const char* property, int idColor) {
    // An unknown colour id leaves the material as it is.
    if (const auto* row = GameData::colorCatalog().GetItem(idColor)) {
        material.SetColor(property, row->color);
    }
}

void BodyPartController::SetColor(int index) {
    const Place place = FindPlace(index, "BodyPartController:SetColor");
    if (place) Paint(*place.material, "_BaseColor", place.slot->idColor);
}

void BodyPartController::SetStickerColor(int index) {
    const Place place = FindPlace(index, "BodyPartController:SetStickerColor");
    if (place) Paint(*place.material, "_PinColor", place.slot->idStickerColor);
}

void BodyPartController::ApplyAllColor() {
    for (std::size_t i = 0; i < _bodySkinData->bodyPartMaterial.size(); ++i) {
        SetColor(static_cast<int>(i));
    }
}

// --- Stickers ---

void BodyPartController::ApplyAllSticker() {
    for (std::size_t i = 0; i < _bodySkinData->bodyPartMaterial.size(); ++i) {
        SetSticker(static_cast<int>(i));
    }
}

void BodyPartController::SetSticker(int index) {
    const Place place = FindPlace(index, "BodyPartController:SetSticker");
    if (!place || !place.slot->allowSticker || !place.material->Has("_Sticker")) return;
    const int id = place.slot->idSticker;
    // An empty sticker needs no picture: the pin is switched off and nothing is loaded.
    if (StickerCatalogItem::IsEmptyStickerID(id)) return place.material->SetFloat("_HasPin", 0);

    const StickerCatalogItem* row = GameData::stickerCatalog().GetItem(id);
    if (!row) return;
    world().System<engine::Assets>().Load<engine::Sprite>(
        row->nameSnaphsot, {this, [this, id](std::shared_ptr<engine::Sprite> picture) {
                                if (picture) ShowSticker(id, *picture);
                            }});
}

// Copies the sprite out of its atlas: a surface needs a texture that holds nothing else.
static engine::TextureRef CutOut(const engine::Sprite& sprite) {
    const Image& from = sprite.texture->image();
    Image picture{sprite.width, sprite.height, from.format, {}};
    const int bytes = from.BytesPerPixel();
    for (int row = 0; row < sprite.height; ++row) {
        // Finds the first byte of a sprite row in the atlas. In an atlas 64 pixels wide with 4
        // bytes each, a sprite at x 8, y 4 starts at (4 * 64 + 8) * 4 = 1056.
        const auto* start =
            from.data() + (std::ptrdiff_t(sprite.y + row) * from.width + sprite.x) * bytes;
        picture.pixels.insert(picture.pixels.end(), start,
                              start + std::ptrdiff_t(sprite.width) * bytes);
    }
    return std::make_shared<engine::Texture>(std::move(picture));
}

void BodyPartController::ShowSticker(int idSticker, const engine::Sprite& picture) {
    const engine::TextureRef texture = CutOut(picture);
    const auto& slots = _bodySkinData->bodyPartMaterial;
    for (int i = 0; i < static_cast<int>(slots.size()); ++i) {
        // A slot that has been given another sticker during the load is left alone, and slots with
        // the same sticker share one texture.
        if (slots[i].idSticker != idSticker) continue;
        const Place place = FindPlace(i, "BodyPartController:ReceiveLoadedItemSprite");
        if (!place) continue;
        place.material->SetFloat("_HasPin", 1);
        place.material->SetFloat("_UsePinColor", 1);
        place.material->SetTexture("_Sticker", texture);
        // ApplyAllColor sets only the base colour, so a new part gets its sticker colour here.
        Paint(*place.material, "_PinColor", slots[i].idStickerColor);
    }
}
