/*
 * Lists and sells colours, patterns and stickers. The shared GetListElements takes the rows that
 * each kind's Offer picks, locks those above the player's level and sorts them. A tap selects a
 * paint even when it is locked, so the lock is enforced only in Buy.
 */
#include "store/UI_CatalogPaintManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "store/CatalogOrder.h"
#include "store/UI_CatalogPreviewObjectManager.h"

#include <algorithm>

ENGINE_COMPONENT(UI_CatalogColorManager);
ENGINE_COMPONENT(UI_CatalogTextureManager);
ENGINE_COMPONENT(UI_CatalogStickerManager);

// Whatever is neither a colour nor a texture gets the sticker bag, so a new kind of paint needs a
// case here.
static const ItemBag& BagOf(ItemType itemType) {
    switch (itemType) {
    case ItemType::COLOR:
        return GameData::colorBag();
    case ItemType::TEXTURE:
        return GameData::textureBag();
    default:
        return GameData::stickerBag();
    }
}

// The title is fixed for each kind, so it is set once per opening, before the base opens the tab.
void UI_CatalogPaintManager::Open() {
    if (isOpen()) return;
    SetTitle(_title);
    UI_AbstractCatalog::Open();
}

std::vector<AbstractCatalogItem*> UI_CatalogPaintManager::GetListElements() {
    CatalogItems items = Offer();
    for (AbstractCatalogItem* item : items) {
        item->isInInventoryFlagForSorting = false; // other lists may have set it
    }
    // Offered has just set `enable` afresh on every listed row, so locking by level has to come
    // after it, or the locks would be overwritten.
    CatalogOrder::DeactivateItemsThatAreOutOfLevel(items, _level, BagOf(_itemType));
    CatalogOrder::SortListElementsByLevel(items);
    return items;
}

void UI_CatalogPaintManager::MouseUpElement(AbstractCatalogItem* const& item, Card&) {
    AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
    Select(item);
}

// Locked paints can be selected, so a purchase request can arrive for one. It ends in a notice and
// never reaches the base.
void UI_CatalogPaintManager::Buy(AbstractCatalogItem& item) {
    if (item.enable) {
        UI_AbstractCatalog::Buy(item);
    } else {
        Notice(Qelm_Language::GetTextByKey("label.itemIsLockedKeepPlaying"));
    }
}

// --- The three kinds ---

UI_CatalogColorManager::UI_CatalogColorManager()
    : UI_CatalogPaintManager(ItemType::COLOR, RewardType::COLOR_LEVEL, "generic.catalog.colors") {}

UI_AbstractCatalog::CatalogItems UI_CatalogColorManager::Offer() const {
    return Offered(GameData::colorCatalog(),
                   [this](const ColorCatalogItem& row) { return HasSelectedTag(row.tags); });
}

// A colour that the player taps stays in the preview, to see patterns and stickers on it. The
// card's button has already played the sound.
void UI_CatalogColorManager::MouseUpElement(AbstractCatalogItem* const& item, Card&) {
    // `enable` isn't checked, so a locked colour can be tried on as well.
    GetPreviewObjectManager().SetColor(item->idItem);
    Select(item);
}

UI_CatalogTextureManager::UI_CatalogTextureManager()
    : UI_CatalogPaintManager(ItemType::TEXTURE, RewardType::TEXTURE_LEVEL,
                             "generic.catalog.patterns") {}

// The selected tags are surface ids here. A pattern is listed if at least one of those surfaces
// names it: with tags {3, 5} and pattern 40 only in surface 5, row 40 is listed, and once only.
// Unknown ids are skipped, and with no tag selected the list is empty.
UI_AbstractCatalog::CatalogItems UI_CatalogTextureManager::Offer() const {
    return Offered(GameData::textureCatalog(), [this](const TextureCatalogItem& row) {
        return std::ranges::any_of(_tagsSelected, [&](int id) {
            const SurfaceItem* surface = GameData::surfaceManager().GetSurfaceItem(id);
            return surface && std::ranges::count(surface->textures, row.idItem) > 0;
        });
    });
}

UI_CatalogStickerManager::UI_CatalogStickerManager()
    : UI_CatalogPaintManager(ItemType::STICKER, RewardType::STICKER_LEVEL,
                             "generic.catalog.stickers") {}

// Stickers have no tags, so Offered's own test of activeInCatalog is the only filter.
UI_AbstractCatalog::CatalogItems UI_CatalogStickerManager::Offer() const {
    return Offered(GameData::stickerCatalog(), [](const StickerCatalogItem&) { return true; });
}
