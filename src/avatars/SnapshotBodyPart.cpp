#include "avatars/SnapshotBodyPart.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "avatars/BodyPartController.h"
#include "data/GameData.h"
#include "engine/core/World.h"
#include "engine/render/MeshRenderer.h"

ENGINE_COMPONENT(SnapshotBodyPart);

void SnapshotBodyPart::Fields(engine::FieldList& f) {
    f("_snapshotObject", _snapshotObject)("_loaderAnimation", _loaderAnimation);
}

void SnapshotBodyPart::SetObjectId(BodyPartsCatalogItem& row, int sex) {
    Cancel();
    _bodyPart = std::make_shared<BodySkinData>(row);
    _sexBodyType = sex;
    const auto& kept = row.GetSnapshotSprite(sex);
    _loaderAnimation->SetActive(!kept);
    if (kept) return _snapshotObject->SetImage(engine::Sprite::Of(kept));
    const bool isJewel = row.bodySection == BODY_SECTION::ACC_EARS;
    _snapshotObject->SetSnapshot(this, {.rotation = {0, 0, 0}, .sizeFactor = isJewel ? 1.3f : 2.1f},
                                 {this, &SnapshotBodyPart::Receive});
}

void SnapshotBodyPart::Receive(bool succeeded, int, engine::SpriteRef image) {
    _loaderAnimation->SetActive(false);
    if (succeeded) _bodyPart->bodyPartCatalogItem->SetSnapshotSprite(_sexBodyType, image->texture);
}

void SnapshotBodyPart::Cancel() {
    _snapshotObject->ResetCurrentSnapshot();
    _snapshotObject->SetImage(nullptr);
}

// --- The model ---

// The model, and the pictures that are stuck on it.
static std::vector<std::string> Needed(const BodySkinData& part, int sex) {
    std::vector<std::string> keys{part.bodyPartCatalogItem->GetNamePrefab(sex)};
    for (const BodyPartMaterial& slot : part.bodyPartMaterial) {
        const bool sticks =
            slot.allowSticker && !StickerCatalogItem::IsEmptyStickerID(slot.idSticker);
        const auto* sticker = sticks ? GameData::stickerCatalog().GetItem(slot.idSticker) : nullptr;
        if (sticker) keys.push_back(sticker->nameSnaphsot);
    }
    return keys;
}

void SnapshotBodyPart::Load3DObject() {
    auto& loader = Qelm_Loader::Instance();
    const auto keys = Needed(*_bodyPart, _sexBodyType);
    loader.LoadItem<Qelm_LoaderItemModel>(keys.front());
    for (std::size_t i = 1; i < keys.size(); ++i) {
        loader.LoadItem<Qelm_LoaderItemSprite>(keys[i]);
    }
}

// What cannot be had is no reason to wait for ever.
bool SnapshotBodyPart::Is3DObjectAvailable() {
    for (const std::string& key : Needed(*_bodyPart, _sexBodyType)) {
        const auto* item = Qelm_Loader::Instance().GetItem(key);
        if (!item || item->state() < Qelm_LoaderItemState::SUCCEED) return false;
    }
    return true;
}

// Its points lie where they lie on the body, which lies on its back.
engine::SceneObject* SnapshotBodyPart::Get3DObject() {
    auto* part = BodyPartController::GetChildBodyPartMesh(_bodyPart, _sexBodyType);
    if (!part) return nullptr;
    part->SetLocalEuler({-90, 0, 0});
    const engine::Bounds box = engine::BoundsBelow(*part);
    part->SetLocalPosition(-box.Center());
    auto& stand = world().AddObject("stand");
    auto& turned = stand.AddChild("turned");
    part->SetParent(&turned);
    const BODY_SECTION section = _bodyPart->bodyPartCatalogItem->bodySection;
    if (section == BODY_SECTION::ACC_EARS && box.Size().x > 4 * box.Size().y) {
        // One at each ear: from the side, and flat, they are one large thing.
        turned.SetLocalEuler({0, 90, 0});
        turned.SetLocalScale({0.02f, 1, 1});
    } else {
        const bool isFlat = section == BODY_SECTION::GLASSES;
        turned.SetLocalEuler(isFlat ? engine::Vec3(0, 180, 0) : engine::Vec3(-6, 158, 0));
    }
    return &stand;
}
