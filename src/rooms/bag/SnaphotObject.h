#pragma once

#include "Scripts/Qelm_Framework/Qelm_SnapshotObject.h"
#include "data/bags/ObjectBagItem.h"
#include "rooms/objects/ObjectPreview.h"

#include <memory>

// Shows a piece of furniture as a picture, which is rendered from its model. A spinner turns until
// the picture is ready. Each look is rendered once, and then kept in the catalog row or bag item
// that has it. templates/ObjectPicture.xml has all that this component needs.
class SnaphotObject : public engine::Component, public IGet3DSnapshotModel {
public:
    void Fields(engine::FieldList& f) override;

    void SetObjectId(ObjectCatalogItem& row); // shows it as the store sells it

    // Removes the picture, or stops waiting for it. Call this when a card goes back to its pool.
    void Cancel();

    bool Is3DObjectAvailable() override { return _preview.IsLoaded(); }
    void Load3DObject() override { _preview.Load(); }
    engine::SceneObject* Get3DObject() override;

protected:
    using Look = ObjectPreview::Look;

    // Takes the picture, unless `kept` holds it already.
    void Show(ObjectCatalogItem& row, const Look& look, const engine::TextureRef& kept);
    // Called with the picture that has been taken.
    virtual void Keep(engine::TextureRef picture) { _objCat->snapshot = std::move(picture); }

private:
    void Receive(bool succeeded, int id, engine::SpriteRef image);
    void SetLoading(bool loading);

    engine::Ref<Qelm_SnapshotObject> _snapshotObject;
    engine::Ref<engine::SceneObject> _loaderAnimation;
    ObjectCatalogItem* _objCat = nullptr;
    ObjectPreview _preview;
};

// The picture of an object that the player owns, in the look that he gave it.
class AutoLoadSnapshotObjBag : public SnaphotObject {
public:
    void SetSnapshot(std::shared_ptr<ObjectBagItem> objBagItem);

protected:
    void Keep(engine::TextureRef picture) override;

private:
    std::shared_ptr<ObjectBagItem> _objBag;
};
