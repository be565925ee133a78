#include "avatars/SnapshotBodyPart.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "avatars/BodyPartController.h"
#include "data/GameData.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/core/World.h"
#include "engine/render/MeshRenderer.h"

#include <algorithm>
#include <string_view>

ENGINE_COMPONENT(SnapshotBodyPart);

void SnapshotBodyPart::Fields(engine::FieldList& f) {
    f("_snapshotObject", _snapshotObject)("_loaderAnimation", _loaderAnimation);
}

static bool IsJewel(const BodySkinData& part) {
    return part.bodyPartCatalogItem->bodySection == BODY_SECTION::ACC_EARS &&
           part.bodyPartCatalogItem->namePrefab.starts_with("ACC_Ear_");
}

// Lifts jewels, which would hang at the picture's lower edge, where the card has its price.
static Qelm_SnapshotPose PoseOf(const BodySkinData& part) {
    if (!IsJewel(part)) return {.rotation = {0, 0, 0}, .sizeFactor = 2.1f};
    return {.position = {0, 0.016f, 5}, .rotation = {0, 0, 0}, .sizeFactor = 1.6f};
}

void SnapshotBodyPart::Show(const BodySkinData& part, int sex) {
    Cancel();
    _bodyPart = std::make_shared<BodySkinData>(part);
    _sexBodyType = sex;
    BodyPartsCatalogItem& row = *part.bodyPartCatalogItem;
    _isAsItComes = part.IsSame(BodySkinData(row));
    const auto kept = _isAsItComes ? row.GetSnapshotSprite(sex) : nullptr;
    _loaderAnimation->SetActive(!kept);
    if (kept) return _snapshotObject->SetImage(engine::Sprite::Of(kept));
    _snapshotObject->SetSnapshot(this, PoseOf(*_bodyPart), {this, &SnapshotBodyPart::Receive});
}

void SnapshotBodyPart::Receive(bool succeeded, int, engine::SpriteRef image) {
    _loaderAnimation->SetActive(false);
    if (!succeeded || !_isAsItComes) return;
    _bodyPart->bodyPartCatalogItem->SetSnapshotSprite(_sexBodyType, image->texture);
}

void SnapshotBodyPart::Cancel() {
    _snapshotObject->ResetCurrentSnapshot();
    _snapshotObject->SetImage(nullptr);
}

// --- The model ---

namespace {

// Without them, long hair behind the neck looks like a beard.
constexpr std::string_view Shoulders = "Stand_Bust";

// Other models in the picture, to show how the part is worn. A body is shown dressed.
std::vector<const char*> Company(const BodySkinData& part) {
    const std::string& key = part.bodyPartCatalogItem->namePrefab;
    switch (part.bodyPartCatalogItem->bodySection) {
    case BODY_SECTION::BODY:
        if (key == "Male_Body")
            return {"Male_Head_A", "Male_Hair_A", "Male_Shirt_A", "Male_Legs_B", "Feet_B"};
        return {"Female_Head_A", "Female_Hair_A", "Female_Shirt_A", "Female_Legs_C", "Feet_A"};
    case BODY_SECTION::HEAD: // with hair, as bald heads all look alike
        return {key.starts_with("Male") ? "Male_Hair_A" : "Female_Hair_B"};
    case BODY_SECTION::ACC_EARS:
        return {IsJewel(part) ? "Stand_Ear" : "Stand_Head"};
    case BODY_SECTION::HAIR:
    case BODY_SECTION::HATS:
        return {"Stand_Head", Shoulders.data()};
    case BODY_SECTION::GLASSES:
        return {"Stand_Head"};
    case BODY_SECTION::FRANKYE:
        return {"Male_Head_A"};
    default:
        return {};
    }
}

// The part's model, followed by the other models in the picture.
std::vector<std::string> Models(const BodySkinData& part, int sex) {
    std::vector<std::string> keys{part.bodyPartCatalogItem->GetNamePrefab(sex)};
    const auto company = Company(part);
    keys.insert(keys.end(), company.begin(), company.end());
    return keys;
}

// The pictures of the stickers on the part.
std::vector<std::string> Pictures(const BodySkinData& part) {
    std::vector<std::string> keys;
    for (const BodyPartMaterial& slot : part.bodyPartMaterial) {
        const bool sticks =
            slot.allowSticker && !StickerCatalogItem::IsEmptyStickerID(slot.idSticker);
        const auto* sticker = sticks ? GameData::stickerCatalog().GetItem(slot.idSticker) : nullptr;
        if (sticker) keys.push_back(sticker->nameSnaphsot);
    }
    return keys;
}

// True also after a failure, or the picture would wait for ever.
bool IsDone(const std::string& key) {
    const auto* item = Qelm_Loader::Instance().GetItem(key);
    return item && item->state() >= Qelm_LoaderItemState::SUCCEED;
}

} // namespace

void SnapshotBodyPart::Load3DObject() {
    auto& loader = Qelm_Loader::Instance();
    for (const std::string& key : Models(*_bodyPart, _sexBodyType)) {
        loader.LoadItem<Qelm_LoaderItemModel>(key);
    }
    for (const std::string& key : Pictures(*_bodyPart)) {
        loader.LoadItem<Qelm_LoaderItemSprite>(key);
    }
}

bool SnapshotBodyPart::Is3DObjectAvailable() {
    return std::ranges::all_of(Models(*_bodyPart, _sexBodyType), IsDone) &&
           std::ranges::all_of(Pictures(*_bodyPart), IsDone);
}

// The parts fit together without being moved, because their vertices are in the body's space. There
// the body lies on its back: it is set upright here.
engine::SceneObject* SnapshotBodyPart::Get3DObject() {
    auto* part = BodyPartController::GetChildBodyPartMesh(_bodyPart, _sexBodyType);
    if (!part) return nullptr;
    auto& stand = world().AddObject("stand");
    auto& turned = stand.AddChild("turned");
    auto& worn = turned.AddChild("worn");
    part->SetParent(&worn);
    constexpr float Neck = 0.5f; // its height; the body's z points up
    const bool isBelowNeck = engine::BoundsBelow(worn).min.z < Neck;
    for (const char* key : Company(*_bodyPart)) {
        if (key == Shoulders && !isBelowNeck) continue;
        auto* other = BodyPartController::GetMesh(key);
        if (other) other->SetParent(&worn);
    }
    worn.SetLocalEuler({-90, 0, 0});
    worn.SetLocalPosition(-engine::BoundsBelow(worn).Center());
    if (IsJewel(*_bodyPart)) {
        // Shows earrings from the side, so that one hides the other, and flattens them: the gap
        // between them would make them smaller in the picture.
        turned.SetLocalEuler({0, -90, 0});
        turned.SetLocalScale({0.3f, 1, 1});
    } else {
        const BODY_SECTION section = _bodyPart->bodyPartCatalogItem->bodySection;
        turned.SetLocalEuler({section == BODY_SECTION::SHOES ? 16 : -6,
                              section == BODY_SECTION::GLASSES ? 170 : 158, 0});
    }
    return &stand;
}
