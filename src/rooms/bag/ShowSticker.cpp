/*
 * Sets a picture's tint and scale for a sticker, then loads its image.
 */
#include "rooms/bag/ShowSticker.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/ui/Picture.h"

void ShowSticker(Load2DObject& picture, const StickerCatalogItem& sticker, engine::Color color) {
    // The sign for "no sticker" keeps its own colours.
    const bool isNone = StickerCatalogItem::IsEmptyStickerID(sticker.idItem);
    picture.imageContainer().SetColor(isNone ? engine::Color(1) : color);
    // Set on each call, so that a picture used again doesn't keep the scale of the sticker before.
    // Like the colour, it is in place before the image is requested.
    picture.imageContainer().object().SetLocalScale(
        {sticker.scaleHolderx, sticker.scaleHoldery, 1});
    picture.Load(sticker.nameSnaphsot);
}
