/*
 * Finds a model and a look for a catalog item, loads them, and then puts the finished model before
 * the camera and turns it. OnSelectObject starts the load and sets _isAwaiting; OnUpdate polls
 * until the load is done and creates the model, so nothing is visible in between. Each selection,
 * and Close, first clears what was there, including a load still under way. _turntable is the sign
 * that a model is shown: turning stops while it is null.
 */
#include "store/UI_CatalogPreviewObjectItem.h"

#include "Scripts/Qelm_Framework/DragPreviewObject.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_CameraSnapshot.h"
#include "Scripts/Qelm_Framework/Qelm_UI_Rotate.h"
#include "data/GameData.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TagUtils.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "rooms/objects/ObjectRoomController.h"

ENGINE_COMPONENT(UI_CatalogPreviewObjectItem);

namespace {

constexpr float DegreesPerSecond = 1.5f;
constexpr float GlowSlow = 0.1f, GlowFast = 3; // degrees a frame
constexpr float SecondsOfCelebration = 1.5f;

// The part of a model that shows the paints for one kind of surface.
struct Surface {
    int surfaceType;
    const char* model;
    std::size_t part;
    float scale;
};
constexpr Surface Wall{40, "DisplayWall", 3, 1.35f}, Floor{20, "DisplayFloor", 0, 1.2f},
    Painting{61, "Frame_c", 1, 1.2f};
constexpr std::size_t StickerPart = 0; // the part of the wall that shows stickers
constexpr int ColorBelowStickers = 5;  // white stickers need a coloured wall behind them

// Returns null for a texture whose surface type is none of the three; such an item gets no
// preview.
const Surface* SurfaceOfTexture(int idTexture) {
    const int type = GameData::surfaceManager().GetSurfaceTypeOfIdTextureForPreview(idTexture);
    for (const Surface* surface : {&Wall, &Floor, &Painting}) {
        if (surface->surfaceType == type) return surface;
    }
    return nullptr;
}

} // namespace

void UI_CatalogPreviewObjectItem::Fields(engine::FieldList& f) {
    f("_camera", _camera)("_containerPreview3DObject", _containerPreview3DObject);
    f("_dragPreviewObject", _dragPreviewObject)("_uiRotate", _uiRotate);
    f("_confettyExplosion", _confettyExplosion)("_tagContainer", _tagContainer);
    f("_tagBackground", _tagBackground);
}

void UI_CatalogPreviewObjectItem::OnCreated() {
    _camera->orthographic = true;
    _camera->nearPlane = 0.1f;
    _camera->subject = _containerPreview3DObject;
}

void UI_CatalogPreviewObjectItem::OnSelectObject(AbstractCatalogItem& item) {
    // Comes before the item is examined, so an item that cannot be shown leaves an empty preview
    // and not the model of the one before.
    DestroyCurrentPreview();
    Exhibit exhibit = GetObjectCatalogItemToUseInPreview(item);
    if (!exhibit.model) return;
    _scaleFactor = exhibit.scale;
    _awaited = ObjectPreview(*exhibit.model, std::move(exhibit.look));
    _awaited.Load();
    _isAwaiting = true;
    RefreshTagContainer(*exhibit.model);
}

// --- What is shown ---

UI_CatalogPreviewObjectItem::Exhibit
UI_CatalogPreviewObjectItem::GetObjectCatalogItemToUseInPreview(AbstractCatalogItem& item) {
    if (auto* row = dynamic_cast<ObjectCatalogItem*>(&item))
        return {row, row->materialInstance, row->scaleInCatalog};

    const bool isTexture = item.itemType() == ItemType::TEXTURE;
    // Colours and stickers have no surface of their own and are shown on the wall.
    const Surface* surface = isTexture ? SurfaceOfTexture(item.idItem) : &Wall;
    if (!surface) return {};
    ObjectCatalogItem* model = GameData::objectCatalog().GetItemByPrefabName(surface->model);
    // Guards the access to look[surface->part] below: the wall's part 3 needs at least four
    // materials. A model that passes also has part 0, where stickers go.
    if (!model || model->materialInstance.size() <= surface->part) return {};

    ObjectPreview::Look look = model->materialInstance;
    MaterialStructInstance& part = look[surface->part];
    // The colour set by SetColor comes first. Without one, a texture keeps the model's own colour
    // and anything else gets ColorBelowStickers. A sticker then shows on part 0 with colour 5 on
    // part 3, while a colour item replaces this value with its own id just below. Paintings are
    // left as they are.
    if (surface != &Painting)
        part.colorId1 = _colorIdSelected.value_or(isTexture ? part.colorId1 : ColorBelowStickers);
    switch (item.itemType()) {
    case ItemType::COLOR:
        part.colorId1 = item.idItem;
        break;
    case ItemType::TEXTURE:
        part.txtId = item.idItem;
        break;
    default:
        look[StickerPart].stckId = item.idItem;
    }
    return {model, std::move(look), surface->scale};
}

void UI_CatalogPreviewObjectItem::CreateObject3DPreview() {
    ObjectRoomController* made = _awaited.Make();
    if (!made) return;
    Qelm_CameraSnapshot::AligntObjectForSnapshotOnCamera(
        made->object(), *_camera, *_containerPreview3DObject, {.sizeFactor = _scaleFactor});
    // The parent is read after the alignment, and it is the parent, not the model itself, that is
    // dragged, turned and destroyed.
    _turntable = made->object().parent();
    _dragPreviewObject->SetObjectToDrag(_turntable);
}

void UI_CatalogPreviewObjectItem::DestroyCurrentPreview() {
    // Without this, a load that ends after the preview was cleared would still put its model on
    // the screen in OnUpdate.
    _isAwaiting = false;
    // The drag helper lets go of the turntable before it is destroyed.
    _dragPreviewObject->SetObjectToDrag(nullptr);
    if (_turntable) _turntable->Destroy();
    _turntable = nullptr;
    _tagBackground->SetActive(false);
    for (const auto& icon : _tagContainer) {
        icon->object().SetActive(false);
    }
}

void UI_CatalogPreviewObjectItem::RefreshTagContainer(const ObjectCatalogItem& row) {
    if (!row.tags) return;
    std::size_t shown = 0;
    for (int tag : *row.tags) {
        // Icons are filled from the front without gaps: `shown` advances only for tags that pass
        // the check, and tags beyond the last icon are dropped. The background appears only if at
        // least one icon does.
        if (shown == _tagContainer.size() || !TagUtils::IsTagIntermediaryComponent(tag)) continue;
        Load2DObject& icon = *_tagContainer[shown++];
        _tagBackground->SetActive(true);
        icon.object().SetActive(true);
        icon.Load(TagUtils::GetTagImageInAtlas(tag));
    }
}

// --- Movement ---

void UI_CatalogPreviewObjectItem::OnUpdate() {
    if (_isAwaiting && _awaited.IsLoaded()) {
        _isAwaiting = false;
        CreateObject3DPreview();
    }
    if (!_turntable || _dragPreviewObject->isDragging()) return;
    const engine::Vec3 angles = _turntable->localEuler();
    // Scaled by the frame time, so the speed does not depend on the frame rate: a frame of 0.02
    // seconds turns the model by 0.03 degrees.
    const float turn = DegreesPerSecond * world().deltaTime();
    _turntable->SetLocalEuler({angles.x, angles.y + turn, angles.z});
}

void UI_CatalogPreviewObjectItem::BuyObject() {
    // A tween left from an earlier purchase would otherwise slow the rays down in the middle of
    // this celebration. The speed jumps to GlowFast, holds for the delay of 1.5 seconds, and then
    // falls back to GlowSlow.
    _glow.Kill();
    _uiRotate->SetSpeed(GlowFast);
    _glow = engine::TweenValue(
        *_uiRotate, [this] { return _uiRotate->GetSpeed(); },
        [this](float speed) { _uiRotate->SetSpeed(speed); }, GlowSlow, 0.5f);
    _glow.SetDelay(SecondsOfCelebration);
    for (const auto& confetti : _confettyExplosion) {
        confetti->Play();
    }
    _dragPreviewObject->RotateObjectBuyingEffect(SecondsOfCelebration);
}

void UI_CatalogPreviewObjectItem::Close() {
    DestroyCurrentPreview();
    // The tween has to end before the speed is set, or it would go on writing its own values after
    // closing.
    _glow.Kill();
    _uiRotate->SetSpeed(GlowSlow);
}
