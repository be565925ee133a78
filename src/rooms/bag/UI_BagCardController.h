#pragma once

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/bags/AbstractBagItem.h"

class AutoLoadSnapshotObjBag;

namespace engine {
class Label;
class OpacityGroup;
class Shape;
} // namespace engine

using BagItem = std::shared_ptr<AbstractBagItem>;

// A card of the bag. It has a mark while the first use of its item still earns experience.
class UI_BagCardController : public Qelm_UI_AbstractCardController<BagItem> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(const BagItem& item, CardCallback callback) final;

protected:
    virtual void Show(const BagItem& item) = 0;
    void OnUpdate() override;

private:
    engine::Ref<engine::SceneObject> _imgExperience;
};

struct UI_BagCardPool : Qelm_GenericObjectPool<UI_BagCardController> {
    UI_BagCardPool() : Qelm_GenericObjectPool(15) {}
};

// The card of a piece of furniture, which is shown in its present look. The card is faint while the
// player can't use the object.
class UI_BagObjectCardController : public UI_BagCardController {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override;

protected:
    void Show(const BagItem& item) override;
    void OnUpdate() override;

private:
    void ShowUsable(const AbstractBagItem& item);

    engine::Ref<AutoLoadSnapshotObjBag> _snapshotObject;
    engine::Ref<engine::OpacityGroup> _canvasGroup;
};

class UI_BagColorCardController : public UI_BagCardController {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Show(const BagItem& item) override;

private:
    engine::Ref<engine::Shape> _imageIn;
};

// Base of the cards whose picture is an asset.
class UI_BagPictureCardController : public UI_BagCardController {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override { _load2dObject->Cancel(); }

protected:
    engine::Ref<Load2DObject> _load2dObject;
};

struct UI_BagTexturesCardController : UI_BagPictureCardController {
    void Show(const BagItem& item) override;
};

struct UI_BagStickersCardController : UI_BagPictureCardController {
    void Show(const BagItem& item) override;
};

// The card of a crafting material, with the amount that the player has.
class UI_BagComponentCardController : public UI_BagPictureCardController {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Show(const BagItem& item) override;

private:
    engine::Ref<engine::Label> _txtAmount;
};
