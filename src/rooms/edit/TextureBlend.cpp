/*
 * Crossfades the texture of a wall band or a floor with a second mesh whose material can mix two
 * textures. AddTo puts a component on each such mesh, and Init ties it to its part and to the
 * object's OnChangeTexture event. On a change, the old picture goes into the material, the new one
 * is awaited from the loader if need be, and Start shows the mesh, runs `_Blend` from 0 to 1 and
 * hides it again.
 */
#include "rooms/edit/TextureBlend.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/assets/Assets.h"
#include "engine/core/World.h"
#include "engine/render/MeshRenderer.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectRoomController.h"
#include "rooms/objects/WallConstants.h"
#include "rooms/scene/CurrentRoom.h"

using engine::Material;
using engine::MeshRenderer;
using engine::SceneObject;

void TextureBlend::AddTo(ObjectRoomController& object) {
    const SceneObject& model = object.object();
    const auto add = [&](int part, std::string_view painted, std::string_view over, auto make) {
        const SceneObject* seen = model.FindPath(painted);
        SceneObject* layer = model.FindPath(over);
        auto* renderer = seen ? seen->GetComponent<MeshRenderer>() : nullptr;
        // A model that lacks either mesh simply gets no fade for that part.
        if (renderer && layer) make(*layer).Init(object, part, *renderer);
    };
    const ObjectCatalogItem& row = *object.roomObjectData().objCat;
    if (row.IsFloor()) {
        add(0, WallConstants::FLOOR, WallConstants::FLOOR_LAYER,
            [](SceneObject& layer) -> TextureBlend& {
                return layer.AddComponent<FloorEffectController>();
            });
    }
    // The band's number is also the part's index in `materialInstance`, so the order of both lists
    // in WallConstants must match the order of the parts.
    for (int band = 0; row.IsWall() && band < std::ssize(WallConstants::LAYERS); ++band) {
        add(band, WallConstants::LAYERS[band], WallConstants::LAYERS_TAPIZ[band],
            [](SceneObject& layer) -> TextureBlend& {
                return layer.AddComponent<WallEffectController>();
            });
    }
}

void TextureBlend::Init(ObjectRoomController& controller, int part, MeshRenderer& painted) {
    _objectRoomController = &controller;
    _part = part;
    _painted = &painted;
    _textureId = controller.roomObjectData().materialInstance[part].txtId;
    if (const auto source = world().System<engine::Assets>().Get<Material>(_materialKey)) {
        // Each layer has its own clone, because its textures, colour and `_Blend` differ from
        // those of other layers that may fade at the same time.
        _material = source->Clone();
        GetComponent<MeshRenderer>()->SetMaterial(_material);
    }
    controller.OnChangeTexture += {this, &TextureBlend::OnChangeTexture};
    object().SetActive(false);
}

// Called while the part still has the old texture.
void TextureBlend::OnChangeTexture(int part, int textureId) {
    if (part != _part || textureId == _textureId || !_material) return;
    const TextureCatalogItem* before =
        GameData::textureCatalog().GetItem(std::exchange(_textureId, textureId));
    const TextureCatalogItem* after = GameData::textureCatalog().GetItem(textureId);
    if (!before || !after || !_painted->material()) return;

    const int colorId = _objectRoomController->roomObjectData().materialInstance[part].colorId1;
    if (const auto* color = GameData::colorCatalog().GetItem(colorId)) {
        _material->SetColor("_BaseColor", color->color);
    }
    // This must happen now, while the painted mesh still shows the old picture.
    _material->SetTexture("_BaseMap", _painted->material()->GetTexture("_BaseMap"));
    Lay(*_material, *before, *after);

    auto& loader = Qelm_Loader::Instance();
    const auto* item = loader.GetItem(after->namePrefab);
    if (item && item->hasSucceeded()) return Start();
    // Subscribed before loading starts, so that a quick answer isn't missed.
    loader.Suscribe(this, after->namePrefab);
    loader.LoadItem<Qelm_LoaderItemMaterial>(after->namePrefab);
}

void TextureBlend::ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) {
    Qelm_Loader::Instance().Unsuscribe(this, item.id());
    const TextureCatalogItem* wanted = GameData::textureCatalog().GetItem(_textureId);
    // The player may have chosen another texture meanwhile. If B arrives when C is already wanted,
    // B is dropped, and the fade starts when C comes.
    if (item.hasSucceeded() && wanted && wanted->namePrefab == item.id()) Start();
}

void TextureBlend::Start() {
    // Both callers have checked that the catalog has this texture.
    const auto* row = GameData::textureCatalog().GetItem(_textureId);
    const auto* item = Qelm_Loader::Instance().GetItem<Qelm_LoaderItemMaterial>(row->namePrefab);
    if (!item) return;
    _material->SetTexture(
        "_BaseMap2",
        MaterialsManager::GetPattern(*item->GetMaterial(), _material->GetColor("_BaseColor")));
    // Set before the layer is shown, so that it first appears with the old texture and doesn't
    // jump.
    _material->SetFloat("_Blend", 0);
    object().SetActive(true);
    AudioManager::Instance().Play(_sound);
    constexpr float Seconds = 0.7f;
    // A fade that is still running would otherwise go on writing `_Blend` and hide the layer in
    // the middle of the new fade.
    _running.Kill();
    _running = engine::TweenValue(
        *this, [] { return 0.0f; }, [this](float part) { _material->SetFloat("_Blend", part); },
        1.0f, Seconds);
    _running.SetEase(engine::Ease::Linear).OnComplete({this, [this] {
                                                           object().SetActive(false);
                                                       }});
}

void WallEffectController::Lay(Material& material, const TextureCatalogItem& before,
                               const TextureCatalogItem& after) const {
    material.SetVector("_Offset", {before.offset, 0, 0});
    material.SetVector("_Offset2", {after.offset, 0, 0});
}

// How often the picture repeats across the floor: two textures are coarser.
static engine::Vec4 TilingOf(const TextureCatalogItem& texture) {
    const bool isCoarse = texture.idItem == 22 || texture.idItem == 23;
    // The coarse textures are tested first, so texture 22 repeats 4 times even in a new big room,
    // where others repeat 12 times.
    const float times = isCoarse ? 4.0f : CurrentRoom::IsNewBigRoom() ? 12.0f : 8.0f;
    return {times, times, 0, 0};
}

void FloorEffectController::Lay(Material& material, const TextureCatalogItem& before,
                                const TextureCatalogItem& after) const {
    material.SetVector("_Tilling", TilingOf(before));
    // Each texture keeps its own tiling during the fade: from 22 to an ordinary one in a smaller
    // room it is 4 and 8.
    material.SetVector("_Tilling2", TilingOf(after));
}
