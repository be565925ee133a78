#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "data/avatars/BodySkinData.h"

#include <memory>

// The picture of a garment or a part of the body, taken of its model, with a spinner until it is
// there. That of a part in the colours in which it comes is taken once and then kept with the
// catalog's row.
class SnapshotBodyPart : public engine::Component, public IGet3DSnapshotModel {
public:
    void Fields(engine::FieldList& f) override;

    void Show(const BodySkinData& part, int sex);

    // Nothing comes any more of what was asked for; for cards that go back to their pool.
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
