/*
 * Puts a picture of an object on a card. Show either uses a picture that was kept earlier or
 * requests a new one, which arrives in Receive and goes on to the virtual Keep. The subclass
 * decides where a picture is looked up and where it is kept: in the catalog row for the default
 * material, otherwise in the bag item.
 */
#include "rooms/bag/SnaphotObject.h"

#include "rooms/objects/ObjectRoomController.h"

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
    // Comes first because cards are reused: the previous object's picture, or the wait for it,
    // must end before the new one starts.
    Cancel();
    // Must be set before the request below, as Keep writes through this pointer. The row isn't
    // owned here and has to outlive the wait.
    _objCat = &row;
    _preview = ObjectPreview(row, look);
    SetLoading(!kept);
    if (kept) {
        _snapshotObject->SetImage(engine::Sprite::Of(kept));
        Load3DObject(); // has the model ready when the player pulls the object out
    } else {
        _snapshotObject->SetSnapshot(this, {}, {this, &SnaphotObject::Receive});
    }
}

void SnaphotObject::Receive(bool succeeded, int, engine::SpriteRef image) {
    SetLoading(false);
    // After a failure nothing is kept, so the next Show finds `kept` empty and asks again.
    if (succeeded) Keep(image->texture);
}

void SnaphotObject::Cancel() {
    _snapshotObject->ResetCurrentSnapshot();
    _snapshotObject->SetImage(nullptr);
}

void SnaphotObject::SetLoading(bool loading) {
    if (_loaderAnimation) _loaderAnimation->SetActive(loading);
}

engine::SceneObject* SnaphotObject::Get3DObject() {
    auto* object = _preview.Make();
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
    // Makes the same choice as SetSnapshot, so that a picture is kept where the next lookup
    // searches for it.
    if (_objBag->HasDefaultMaterial()) return SnaphotObject::Keep(std::move(picture));
    _objBag->snapshot = std::move(picture);
}
