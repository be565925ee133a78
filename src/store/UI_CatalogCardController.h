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

// An item's price: the number and its coin.
class UI_CatalogPrice : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    void Show(const AbstractCatalogItem& item);

private:
    engine::Ref<engine::Label> _txtPrice;
    engine::Ref<engine::SceneObject> _goldCoin, _silverCoin;
};

// The level of the track that opens an item to the player; hidden when he has reached it.
class UI_CatalogLevel : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;
    void Show(const AbstractCatalogItem& item);

private:
    engine::Ref<engine::Label> _txtLevel;
};

// A card of the store. The one that the preview shows is marked.
class UI_CatalogCardController : public Qelm_UI_AbstractCardController<AbstractCatalogItem*> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(AbstractCatalogItem* const& item, CardCallback callback) final;

    void SetSelected(bool selected);
    virtual void UpdateStatus() {} // called after a purchase

protected:
    virtual void Show(AbstractCatalogItem& item) = 0;

private:
    engine::Ref<engine::SceneObject> _imgSelected;
};

struct UI_CatalogCardPool : Qelm_GenericObjectPool<UI_CatalogCardController> {
    UI_CatalogCardPool() : Qelm_GenericObjectPool(24) {}
};

// The card of a piece of furniture, which is faint while it can't be bought.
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

// Base of the cards of paints. Each paint is bought once: then a mark replaces the price.
class UI_CatalogPaintCardController : public UI_CatalogCardController {
public:
    void Fields(engine::FieldList& f) override;
    void UpdateStatus() override;

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<UI_CatalogPrice> _priceContainer;
    engine::Ref<UI_CatalogLevel> _level;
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

// The card of a pattern or a sticker, whose picture is an asset to be loaded.
class UI_CatalogPictureCardController : public UI_CatalogPaintCardController {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override { _load2dObject->Cancel(); }

protected:
    void Show(AbstractCatalogItem& item) override;

private:
    engine::Ref<Load2DObject> _load2dObject;
};
