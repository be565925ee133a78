/*
 * Asks the shared manager for a model's picture and shows it when it arrives. The link between the
 * two is _idSnapshot: SetSnapshot stores the new request's id and Receive ignores any other.
 * ResetCurrentSnapshot clears the id and removes the request.
 */
#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"

#include "engine/ui/Picture.h"

ENGINE_COMPONENT(Qelm_SnapshotObject);

void Qelm_SnapshotObject::Fields(engine::FieldList& f) {
    f("_imageSnapshot", _imageSnapshot);
}

void Qelm_SnapshotObject::SetSnapshot(Qelm_SnapshotSource source, const Qelm_SnapshotPose& pose,
                                      Qelm_SnapshotManager::SnapshotCallback callback) {
    ResetCurrentSnapshot();
    _callback = std::move(callback);
    _idSnapshot = Qelm_SnapshotManager::Instance().CreateSnapshot(
        std::move(source), pose, {this, &Qelm_SnapshotObject::Receive});
}

void Qelm_SnapshotObject::SetImage(engine::SpriteRef sprite) {
    if (_imageSnapshot) _imageSnapshot->SetSprite(std::move(sprite));
}

void Qelm_SnapshotObject::ResetCurrentSnapshot() {
    const int id = std::exchange(_idSnapshot, -1);
    // This also runs on destruction, when Instance could make a new manager.
    auto* manager = Qelm_SnapshotManager::InstanceIfAny();
    if (id != -1 && manager) manager->RemoveSnapshot(id);
}

void Qelm_SnapshotObject::Receive(bool succeeded, int id, engine::SpriteRef image) {
    if (id != _idSnapshot) return;
    if (image) SetImage(image);
    const auto callback = _callback; // a copy: the callback may ask for another picture
    callback(succeeded, id, image);
    // The id differs if the callback asked for another picture, which must stay. Otherwise the
    // removal keeps a failed request from being tried again.
    if (id == _idSnapshot) ResetCurrentSnapshot();
}
