#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "data/bags/ObjectBagItem.h"
#include "rooms/objects/ObjectPreview.h"

#include <memory>

// The picture of a piece of furniture, taken of its model, with a spinner until it is there. Each
// look is taken once and then kept with whatever has it. templates/ObjectPicture.xml has all that
// it needs.
class SnaphotObject : public engine::Component, public IGet3DSnapshotModel {
public:
    void Fields(engine::FieldList& f) override;

    void SetObjectId(ObjectCatalogItem& row); // as the store sells it

    // Nothing comes any more of what was asked for; for cards that go back to their pool.
    void Cancel();

    bool Is3DObjectAvailable() override { return _preview.IsLoaded(); }
    void Load3DObject() override { _preview.Load(); }
    engine::SceneObject* Get3DObject() override;

protected:
    using Look = ObjectPreview::Look;

    // Takes the picture, unless `kept` holds it already.
    void Show(ObjectCatalogItem& row, const Look& look, const engine::TextureRef& kept);
    // It has been taken.
    virtual void Keep(engine::TextureRef picture) { _objCat->snapshot = std::move(picture); }

private:
    void Receive(bool succeeded, int id, engine::SpriteRef image);
    void SetLoading(bool loading);

    engine::Ref<Qelm_SnapshotObject> _snapshotObject;
    engine::Ref<engine::SceneObject> _loaderAnimation;
    ObjectCatalogItem* _objCat = nullptr;
    ObjectPreview _preview;
};

// The same of an object that the player owns, in the look that he gave it.
class AutoLoadSnapshotObjBag : public SnaphotObject {
public:
    void SetSnapshot(std::shared_ptr<ObjectBagItem> objBagItem);

protected:
    void Keep(engine::TextureRef picture) override;

private:
    std::shared_ptr<ObjectBagItem> _objBag;
};
