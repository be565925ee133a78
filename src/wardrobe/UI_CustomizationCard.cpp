/*
 * Draws the wardrobe's cards: the badges and selection mark that they share, and a picture for
 * each kind of item. Cards come from a pool and are used again for other items, so SetUpCard must
 * set every picture that an earlier use could have changed, and OnReturnToPool cancels what the
 * picture was still doing. SetUpCard comes first, because the later calls read the card's item or
 * draw over what it has set.
 */
#include "wardrobe/UI_CustomizationCard.h"

#include "avatars/SnapshotBodyPart.h"
#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/ui/Shape.h"
#include "rooms/bag/ShowSticker.h"

ENGINE_COMPONENT(UI_CustomizationCardPool);
ENGINE_COMPONENT(UI_CatalogClothesCardController);
ENGINE_COMPONENT(UI_CatalogClothesColorsCardController);
ENGINE_COMPONENT(UI_CatalogClothesStickersCardController);

void UI_CustomizationCard::Fields(engine::FieldList& f) {
    Qelm_UI_Card::Fields(f);
    f("_holderPrice", _holderPrice)("_priceContainer", _priceContainer);
    f("_imageCheckOk", _imageCheckOk)("_imgLock", _imgLock);
    f("_imgSelected", _imgSelected)("_level", _level);
}

// At most one of the three badges is on, and Free shows none of them. The level and price are
// filled in for every offer, so the card must already have its item.
void UI_CustomizationCard::ShowOffer(WearOffer offer) {
    _imageCheckOk->SetActive(offer == WearOffer::Owned);
    _holderPrice->SetActive(offer == WearOffer::ForSale);
    _imgLock->SetActive(offer == WearOffer::Locked);
    _level->Show(*itemData());
    _priceContainer->Show(*itemData());
}

void UI_CustomizationCard::SetSelected(bool selected) {
    _imgSelected->SetActive(selected);
}

void UI_CustomizationCard::MouseUp() {
    // A second tap within the half second would otherwise leave two tweens pulling at the same
    // scale.
    engine::KillTweens(*_imgSelected);
    _imgSelected->SetLocalScale(engine::Vec3(1 / 1.1f)); // grows from inside the card's edge
    // The mark starts at about 0.91 of its size, and OutBack carries it slightly past 1 before it
    // settles.
    engine::ScaleTo(*_imgSelected, engine::Vec3(1), 0.5f).SetEase(engine::Ease::OutBack);
    Qelm_UI_AbstractCardController::MouseUp();
}

// --- Clothes ---

void UI_CatalogClothesCardController::Fields(engine::FieldList& f) {
    UI_CustomizationCard::Fields(f);
    f("catalogImageSnapshot", catalogImageSnapshot);
}

void UI_CatalogClothesCardController::ShowPicture(const BodySkinData& part, int sex) {
    catalogImageSnapshot->Show(part, sex);
}

void UI_CatalogClothesCardController::OnReturnToPool() {
    catalogImageSnapshot->Cancel();
}

// --- Colours ---

engine::Color ColorOf(int idColor) {
    const auto* row = GameData::colorCatalog().GetItem(idColor);
    return row ? row->color : engine::Color();
}

void UI_CatalogClothesColorsCardController::Fields(engine::FieldList& f) {
    UI_CustomizationCard::Fields(f);
    f("_imageIn", _imageIn)("_load2dObject", _load2dObject);
}

void UI_CatalogClothesColorsCardController::SetUpCard(AbstractCatalogItem* const& item,
                                                      CardCallback callback) {
    UI_CustomizationCard::SetUpCard(item, std::move(callback));
    _imageIn->SetColor(ColorOf(item->idItem));
    // A reused card may still show a sticker from its last item. The list calls ShowSticker
    // afterwards if this one needs it.
    _load2dObject->object().SetActive(false);
}

// Must follow SetUpCard, which would paint the background over again. On the card of colour 7, for
// a part in colour 3, the background takes colour 3 and the sticker colour 7. An unknown sticker
// leaves the plain swatch.
void UI_CatalogClothesColorsCardController::ShowSticker(int idSticker, int idColorBehind) {
    const auto* sticker = GameData::stickerCatalog().GetItem(idSticker);
    if (!sticker) return;
    _imageIn->SetColor(ColorOf(idColorBehind));
    // The call below needs its :: to reach the free function, which this method's name hides.
    _load2dObject->object().SetActive(true);
    ::ShowSticker(*_load2dObject, *sticker, ColorOf(itemData()->idItem));
}

// --- Stickers ---

void UI_CatalogClothesStickersCardController::Fields(engine::FieldList& f) {
    UI_CustomizationCard::Fields(f);
    f("_imgNone", _imgNone)("_load2dObject", _load2dObject);
}

void UI_CatalogClothesStickersCardController::SetUpCard(AbstractCatalogItem* const& item,
                                                        CardCallback callback) {
    UI_CustomizationCard::SetUpCard(item, std::move(callback));
    const bool isNone = StickerCatalogItem::IsEmptyStickerID(item->idItem);
    // Both objects are set each time, since a reused card may change from one kind to the other.
    _imgNone->SetActive(isNone);
    _load2dObject->object().SetActive(!isNone);
    if (!isNone) ShowSticker(*_load2dObject, static_cast<StickerCatalogItem&>(*item));
}
