#pragma once

#include "engine/core/Math.h"

class Load2DObject;
class StickerCatalogItem;

// Stickers are white, to take on any colour. On cards, where they have none yet, they are black.
void ShowSticker(Load2DObject& picture, const StickerCatalogItem& sticker,
                 engine::Color color = {0, 0, 0, 1});
