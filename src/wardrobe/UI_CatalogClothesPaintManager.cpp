/*
 * Lists the colours or stickers for one slot of the figure and applies the tapped one to that
 * slot. SetClothesSelected has to name the slot before a list is filled, because the choice of
 * items, the marking of the worn one and the change itself all read _slot. Both lists look at the
 * figure through Painted and share Sorted for their order. The colour list serves two purposes,
 * the part's own colour and that of its sticker, and tells them apart by the slot's type.
 */
#include "wardrobe/UI_CatalogClothesPaintManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/ui/Button.h"

ENGINE_COMPONENT(UI_CatalogClothesColorsManager);
ENGINE_COMPONENT(UI_CatalogClothesStickersManager);

void UI_CatalogClothesPaintManager::Fields(engine::FieldList& f) {
    UI_AbstractCustomizationScroll::Fields(f);
    f("_btnBack", _btnBack);
}

void UI_CatalogClothesPaintManager::OnCreated() {
    UI_AbstractCustomizationScroll::OnCreated();
    _btnBack->Clicked += {this, [this] { OnClickBackButton.Invoke(); }};
}

// Looks the slot up anew on each call, because a change of clothes can leave _slot pointing at
// nothing. If the section now has two materials, an index of 2 gives null, and callers must check
// for that. The pointer leads into the figure's own data, so don't keep it across a change.
const BodyPartMaterial* UI_CatalogClothesPaintManager::Painted() const {
    const auto* slots = _avatar->GetMaterialsFromSkinSection(_slot.section);
    return slots && _slot.index < static_cast<int>(slots->size()) ? &(*slots)[_slot.index]
                                                                  : nullptr;
}

UI_AbstractCustomizationScroll::Items
UI_CatalogClothesPaintManager::Sorted(Items listed, RewardType levels, const ItemBag& bag) const {
    // The list holds pointers to shared catalogue rows, so a flag cleared during an earlier
    // opening would still be cleared now. Each row is enabled again before the level check below
    // switches some off.
    for (AbstractCatalogItem* item : listed) {
        item->enable = true;
    }
    if (HasFigure(avatarCustomizationPanelState)) {
        CatalogOrder::DeactivateItemsThatAreOutOfLevel(listed, levels, bag);
        CatalogOrder::SortListElementsByLevel(listed);
    } else {
        AbstractCatalogItem::SortByInventory(listed);
    }
    return listed;
}

// --- Colours ---

bool UI_CatalogClothesColorsManager::HasFixedColors() const {
    return _slot.type == TYPE_BUTTON::COLOR &&
           BodySectionRules::HasSectionFixedColors(_slot.section, _slot.index);
}

UI_AbstractCustomizationScroll::Items UI_CatalogClothesColorsManager::GetListElements() {
    const ColorCatalog& catalog = GameData::colorCatalog();
    Items listed;
    // A fixed palette keeps the order of its ids and skips the filter and sorting used below. An
    // id without a catalogue row is left out.
    if (HasFixedColors()) {
        for (const int id : BodySectionRules::GetListFixedColorsBySection(
                 _slot.section, _slot.index, RandomSkinColor::DEFAULT)) {
            if (ColorCatalogItem* row = catalog.GetItem(id)) listed.push_back(row);
        }
        return listed;
    }
    for (ColorCatalogItem* row : catalog.rows()) {
        if (IsListed(*row)) listed.push_back(row);
    }
    return Sorted(std::move(listed), RewardType::COLOR_LEVEL, GameData::colorBag());
}

WearOffer UI_CatalogClothesColorsManager::OfferOf(const AbstractCatalogItem& item) const {
    return HasFixedColors() ? WearOffer::Free : UI_AbstractCustomizationScroll::OfferOf(item);
}

// The same colour id can be worn in one role and not in the other: with idColor 4 and
// idStickerColor 9, card 9 is marked only while the sticker's colour is being chosen.
bool UI_CatalogClothesColorsManager::IsWorn(const AbstractCatalogItem& item) const {
    const BodyPartMaterial* slot = Painted();
    if (!slot) return false;
    return item.idItem == (_slot.type == TYPE_BUTTON::COLOR ? slot->idColor : slot->idStickerColor);
}

void UI_CatalogClothesColorsManager::Wear(AbstractCatalogItem& item) {
    if (_slot.type == TYPE_BUTTON::COLOR) {
        _avatar->SetColor(_slot.section, _slot.index, item.idItem);
    } else {
        _avatar->SetStickerColor(_slot.section, _slot.index, item.idItem);
    }
}

void UI_CatalogClothesColorsManager::ShowPicture(UI_CustomizationCard& card) {
    const BodyPartMaterial* slot = Painted();
    // For a part's own colour, the plain swatch from SetUpCard is already right. Without a slot
    // there is no sticker to draw.
    if (_slot.type != TYPE_BUTTON::STICKER_COLOR || !slot) return;
    static_cast<UI_CatalogClothesColorsCardController&>(card).ShowSticker(slot->idSticker,
                                                                          slot->idColor);
}

// --- Stickers ---

// The first card takes the sticker off.
UI_AbstractCustomizationScroll::Items UI_CatalogClothesStickersManager::GetListElements() {
    Items listed;
    // Held back until the rest is sorted, since sorting could move it from the front. It also
    // skips the IsListed filter, so the sticker can be taken off whatever that filter rejects.
    AbstractCatalogItem* none = nullptr;
    for (StickerCatalogItem* row : GameData::stickerCatalog().rows()) {
        if (StickerCatalogItem::IsEmptyStickerID(row->idItem)) {
            none = row;
        } else if (IsListed(*row)) {
            listed.push_back(row);
        }
    }
    listed = Sorted(std::move(listed), RewardType::STICKER_LEVEL, GameData::stickerBag());
    if (none) listed.insert(listed.begin(), none);
    return listed;
}

WearOffer UI_CatalogClothesStickersManager::OfferOf(const AbstractCatalogItem& item) const {
    const bool isNone = StickerCatalogItem::IsEmptyStickerID(item.idItem);
    return isNone ? WearOffer::Free : UI_AbstractCustomizationScroll::OfferOf(item);
}

bool UI_CatalogClothesStickersManager::IsWorn(const AbstractCatalogItem& item) const {
    const BodyPartMaterial* slot = Painted();
    return slot && item.idItem == slot->idSticker;
}

void UI_CatalogClothesStickersManager::MouseUpElement(AbstractCatalogItem* const& item,
                                                      Card& card) {
    // Plays before the base class handles the tap, so the sound does not depend on what comes of
    // it.
    AudioManager::Instance().Play(AUDIO_CLIPS::ITEM_SELECT);
    UI_CatalogClothesPaintManager::MouseUpElement(item, card);
}

// The cast relies on GetListElements, which lists nothing but sticker rows.
void UI_CatalogClothesStickersManager::Wear(AbstractCatalogItem& item) {
    _avatar->SetSticker(_slot.section, _slot.index, static_cast<StickerCatalogItem&>(item));
}
