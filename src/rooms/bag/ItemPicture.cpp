/*
 * Chooses how to show an item's picture from its key. `FindModel` looks the key up in the catalogs
 * of furniture and garments; if it finds a model, the matching snapshot component renders it,
 * otherwise the key is loaded as an image. `Exists` and `Load` share this search, so they agree on
 * which keys have a model.
 */
#include "rooms/bag/ItemPicture.h"

#include "avatars/SnapshotBodyPart.h"
#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "engine/ui/Picture.h"
#include "rooms/bag/SnaphotObject.h"

ENGINE_COMPONENT(ItemPicture);

namespace {

// At most one of the two pointers is set.
struct Model {
    ObjectCatalogItem* furniture = nullptr;
    BodyPartsCatalogItem* garment = nullptr;
    int sex = SexMale;
};

// Returns an empty `Model` if the key has no "snapshotItem_" prefix or no catalog knows the name.
// A garment found under its full name is shown on the male model, the default of `sex`.
Model FindModel(std::string_view key) {
    constexpr std::string_view Taken = "snapshotItem_", Male = "Male_", Female = "Female_";
    if (!key.starts_with(Taken)) return {};
    key.remove_prefix(Taken.size());
    if (auto* furniture = GameData::objectCatalog().GetItemByPrefabName(key)) return {furniture};
    // "Male_" or "Female_" is part of some garments' own names. Before other names it chooses one
    // of the garment's two models.
    auto& garments = GameData::bodyPartsCatalogManager();
    if (auto* garment = garments.GetItemByPrefabName(key)) return {nullptr, garment};
    for (const auto& [prefix, sex] : {std::pair{Male, SexMale}, std::pair{Female, SexFemale}}) {
        // For "snapshotItem_Female_Hat", if neither catalog has "Female_Hat", the garment "Hat" is
        // looked up and shown on the female model. If that is unknown too, `garment` is null and
        // the result counts as not found.
        if (key.starts_with(prefix))
            return {nullptr, garments.GetItemByPrefabName(key.substr(prefix.size())), sex};
    }
    return {};
}

} // namespace

bool ItemPicture::Exists(std::string_view key) {
    const Model model = FindModel(key);
    // `FindModel` shortens its own copy of the view, so the asset is looked up under the whole
    // key.
    return model.furniture || model.garment || Qelm_Loader::Instance().AssetKeyExists(key);
}

void ItemPicture::Load(std::string_view key) {
    // The previous picture may have been of another kind, shown by another component, so all of
    // them are stopped before the new one starts.
    Cancel();
    const Model model = FindModel(key);
    if (model.furniture) return GetComponent<SnaphotObject>()->SetObjectId(*model.furniture);
    if (model.garment)
        return GetComponent<SnapshotBodyPart>()->Show(BodySkinData(*model.garment), model.sex);
    Load2DObject::Load(key);
}

void ItemPicture::Cancel() {
    // The qualified name calls the base version; a plain `Cancel()` would call this method again
    // without end. All three are cancelled because nothing records which one is in use.
    Load2DObject::Cancel();
    GetComponent<SnaphotObject>()->Cancel();
    GetComponent<SnapshotBodyPart>()->Cancel();
}
