#pragma once

#include "engine/core/Math.h"

class Load2DObject;
class StickerCatalogItem;

// Shows a sticker in `color`; its image is white, so that it can be tinted. On cards, where a
// sticker has no colour yet, it is black.
void ShowSticker(Load2DObject& picture, const StickerCatalogItem& sticker,
                 engine::Color color = {0, 0, 0, 1});
