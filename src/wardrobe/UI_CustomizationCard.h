#pragma once

#include "store/UI_CatalogCardController.h"

class SnapshotBodyPart;
struct BodySkinData;

namespace engine {
class Shape;
}

// What an item asks of the player who wants to wear it.
enum class WearOffer { Free, Owned, ForSale, Locked };

// A card of the wardrobe: something to wear, what it costs, and whether the figure wears it.
class UI_CustomizationCard : public Qelm_UI_AbstractCardController<AbstractCatalogItem*> {
public:
    void Fields(engine::FieldList& f) override;

    void ShowOffer(WearOffer offer);
    void SetSelected(bool selected);

protected:
    void MouseUp() override;

private:
    engine::Ref<engine::SceneObject> _holderPrice, _imageCheckOk, _imgLock, _imgSelected;
    engine::Ref<UI_CatalogPrice> _priceContainer;
    engine::Ref<UI_CatalogLevel> _level;
};

struct UI_CustomizationCardPool : Qelm_GenericObjectPool<UI_CustomizationCard> {};

// The card of a garment or a part of the body.
class UI_CatalogClothesCardController : public UI_CustomizationCard {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override;
    void ShowPicture(const BodySkinData& part, int sex);

private:
    engine::Ref<SnapshotBodyPart> catalogImageSnapshot;
};

engine::Color ColorOf(int idColor); // as the catalog has it

// The card of a colour, which can also show a sticker in that colour.
class UI_CatalogClothesColorsCardController : public UI_CustomizationCard {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override { _load2dObject->Cancel(); }
    void SetUpCard(AbstractCatalogItem* const& item, CardCallback callback) override;

    // Shows the sticker on a background in the colour of the part that it sticks to.
    void ShowSticker(int idSticker, int idColorBehind);

private:
    engine::Ref<engine::Shape> _imageIn;
    engine::Ref<Load2DObject> _load2dObject;
};

class UI_CatalogClothesStickersCardController : public UI_CustomizationCard {
public:
    void Fields(engine::FieldList& f) override;
    void OnReturnToPool() override { _load2dObject->Cancel(); }
    void SetUpCard(AbstractCatalogItem* const& item, CardCallback callback) override;

private:
    engine::Ref<engine::SceneObject> _imgNone; // the card that takes the sticker off
    engine::Ref<Load2DObject> _load2dObject;
};
