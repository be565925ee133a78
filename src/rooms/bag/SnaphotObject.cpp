#include "rooms/bag/SnaphotObject.h"

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectRoomController.h"

#include <algorithm>

ENGINE_COMPONENT(SnaphotObject);
ENGINE_COMPONENT(AutoLoadSnapshotObjBag);

void SnaphotObject::Fields(engine::FieldList& f) {
    f("_snapshotObject", _snapshotObject);
    f.Optional("_loaderAnimation", _loaderAnimation);
}

void SnaphotObject::SetObjectId(ObjectCatalogItem& row) {
    Show(row, row.materialInstance, row.snapshot);
}

void SnaphotObject::Show(ObjectCatalogItem& row, const Look& look, const engine::TextureRef& kept) {
    Cancel();
    _objCat = &row;
    _materialInstance = look;
    _awaited.clear();
    SetLoading(!kept);
    if (kept) {
        _snapshotObject->SetImage(engine::Sprite::Of(kept));
        Load3DObject(); // whoever takes the object out finds it there
    } else {
        _snapshotObject->SetSnapshot(this, {.sizeFactor = 1.7f}, {this, &SnaphotObject::Receive});
    }
}

void SnaphotObject::Receive(bool succeeded, int, engine::SpriteRef image) {
    SetLoading(false);
    if (succeeded) Keep(image->texture);
}

void SnaphotObject::Cancel() {
    _snapshotObject->ResetCurrentSnapshot();
    _snapshotObject->SetImage(nullptr);
}

void SnaphotObject::SetLoading(bool loading) {
    if (_loaderAnimation) _loaderAnimation->SetActive(loading);
}

// --- The model ---

void SnaphotObject::Load3DObject() {
    Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemModel>(_objCat->namePrefab);
    _awaited = {_objCat->namePrefab};
    const auto& parts = _objCat->materialStruct;
    for (std::size_t i = 0; i < std::min(parts.size(), _materialInstance.size()); ++i) {
        const std::string source =
            MaterialsManager::GetMaterialName(parts[i], _materialInstance[i]);
        if (source.empty()) continue;
        MaterialsManager::SendMaterialToLoad(source);
        _awaited.push_back(source);
    }
}

// A part whose look cannot be had is no reason to show nothing.
bool SnaphotObject::Is3DObjectAvailable() {
    return !_awaited.empty() && std::ranges::all_of(_awaited, [](const std::string& key) {
        const auto* item = Qelm_Loader::Instance().GetItem(key);
        return item && item->state() >= Qelm_LoaderItemState::SUCCEED;
    });
}

engine::SceneObject* SnaphotObject::Get3DObject() {
    auto* object =
        ObjectRoomController::GetNewObjectRoomController(_objCat, _materialInstance, false);
    return object ? &object->object() : nullptr;
}

// --- What the player owns ---

void AutoLoadSnapshotObjBag::SetSnapshot(std::shared_ptr<ObjectBagItem> objBagItem) {
    _objBag = std::move(objBagItem);
    ObjectCatalogItem& row = *_objBag->objCat;
    Show(row, _objBag->materialInstance,
         _objBag->HasDefaultMaterial() ? row.snapshot : _objBag->snapshot);
}

void AutoLoadSnapshotObjBag::Keep(engine::TextureRef picture) {
    if (_objBag->HasDefaultMaterial()) return SnaphotObject::Keep(std::move(picture));
    _objBag->snapshot = std::move(picture);
}
