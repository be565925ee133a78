#pragma once

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/catalogs/AbstractCatalogItem.h"

class SnaphotObject;

namespace engine {
class Label;
class OpacityGroup;
class Shape;
} // namespace engine

// What an item costs: the number and its coin.
class UI_CatalogPrice : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    void Show(const AbstractCatalogItem& item);

private:
    engine::Ref<engine::Label> _txtPrice;
    engine::Ref<engine::SceneObject> _goldCoin, _silverCoin;
};

// A card of the store. The one that the preview shows is marked.
class UI_CatalogCardController : public Qelm_UI_AbstractCardController<AbstractCatalogItem*> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(AbstractCatalogItem* const& item, CardCallback callback) final;

    void SetSelected(bool selected);
    virtual void UpdateStatus() {} // after a purchase

protected:
    virtual void Show(AbstractCatalogItem& item) = 0;

private:
    engine::Ref<engine::SceneObject> _imgSelected;
};

struct UI_CatalogCardPool : Qelm_GenericObjectPool<UI_CatalogCardController> {
    UI_CatalogCardPool() : Qelm_GenericObjectPool(24) {}
};

// Furniture. What cannot be bought now is faint.
class UI_CatalogObjectCardController : public UI_CatalogCardController {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override;

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<SnaphotObject> _snapshotObject;
    engine::Ref<UI_CatalogPrice> _priceContainer;
    engine::Ref<engine::OpacityGroup> _canvasGroup;
};

// Base of the cards of paints, which are bought once: instead of the price it then shows a mark.
class UI_CatalogPaintCardController : public UI_CatalogCardController {
public:
    void Fields(engine::FieldList& f) override;
    void UpdateStatus() override;

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<UI_CatalogPrice> _priceContainer;
    engine::Ref<engine::SceneObject> _okCheckContainer, _imgLock;
};

class UI_CatalogColorCardController : public UI_CatalogPaintCardController {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<engine::Shape> _imageIn;
};

// Patterns and stickers: what they look like is an asset.
class UI_CatalogPictureCardController : public UI_CatalogPaintCardController {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override { _load2dObject->Cancel(); }

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<Load2DObject> _load2dObject;
};
