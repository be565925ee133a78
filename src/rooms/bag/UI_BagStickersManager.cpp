/*
 * Gives the shared paint tab its sticker data: the owned stickers and those a surface takes.
 */
#include "rooms/bag/UI_BagStickersManager.h"

#include "data/GameData.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"

ENGINE_COMPONENT(UI_BagStickersManager);

const BagItems& UI_BagStickersManager::Owned() const {
    return GameData::stickerBag().items();
}

const std::vector<int>& UI_BagStickersManager::TakenBy(const SurfaceItem& surface) const {
    return surface.stickers;
}

// The empty sticker comes first whether or not an object is selected.
bool UI_BagStickersManager::ComesFirst(int idItem, bool) const {
    return StickerCatalogItem::IsEmptyStickerID(idItem);
}
