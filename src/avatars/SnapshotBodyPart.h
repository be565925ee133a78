#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "data/avatars/BodySkinData.h"

#include <memory>

// Shows a garment or a part of the body as a picture, which is rendered from its model. A spinner
// turns until the picture is ready. A part in its original colours is rendered only once: its
// picture is kept in the catalog's row.
class SnapshotBodyPart : public engine::Component, public IGet3DSnapshotModel {
public:
    void Fields(engine::FieldList& f) override;

    void Show(const BodySkinData& part, int sex);

    // Removes the picture, or stops waiting for it. Call this when a card goes back to its pool.
    void Cancel();

    bool Is3DObjectAvailable() override;
    void Load3DObject() override;
    engine::SceneObject* Get3DObject() override;

private:
    void Receive(bool succeeded, int id, engine::SpriteRef image);

    engine::Ref<Qelm_SnapshotObject> _snapshotObject;
    engine::Ref<engine::SceneObject> _loaderAnimation;
    std::shared_ptr<BodySkinData> _bodyPart;
    bool _isAsItComes = true;
    int _sexBodyType = 0;
};
