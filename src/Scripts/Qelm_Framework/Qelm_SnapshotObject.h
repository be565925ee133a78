#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotManager.h"

namespace engine {
class Picture;
}

// Shows the picture of a model, as soon as it has been taken. A new request replaces the last one.
class Qelm_SnapshotObject : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // The callback is called once, on success or failure.
    void SetSnapshot(Qelm_SnapshotSource source, const Qelm_SnapshotPose& pose,
                     Qelm_SnapshotManager::SnapshotCallback callback);
    void SetImage(engine::SpriteRef sprite);

    // Stops waiting for the picture. For cards that go back to their pool.
    void ResetCurrentSnapshot();

protected:
    void OnDestroyed() override { ResetCurrentSnapshot(); }

private:
    void Receive(bool succeeded, int id, engine::SpriteRef image);

    engine::Ref<engine::Picture> _imageSnapshot;
    int _idSnapshot = -1; // -1: nothing is on its way
    Qelm_SnapshotManager::SnapshotCallback _callback;
};
