/*
 * Gives the shared paint tab its texture data and adds a sound when a card is released.
 */
#include "rooms/bag/UI_BagTexturesManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "data/GameData.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"

ENGINE_COMPONENT(UI_BagTexturesManager);

const BagItems& UI_BagTexturesManager::Owned() const {
    return GameData::textureBag().items();
}

const std::vector<int>& UI_BagTexturesManager::TakenBy(const SurfaceItem& surface) const {
    return surface.textures;
}

bool UI_BagTexturesManager::ComesFirst(int idItem, bool isObjectSelected) const {
    // The empty texture comes first only while an object is selected; without one, no texture is
    // given precedence.
    return isObjectSelected && TextureCatalogItem::IsEmptyTextureID(idItem);
}

void UI_BagTexturesManager::MouseUpElement(const BagItem& item, Card& card) {
    AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
    UI_AbstractBagPaintManager::MouseUpElement(item, card);
}
