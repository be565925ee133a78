/*
 * Shows a row of buttons for the paintable slots of one section: a colour, a sticker and the
 * sticker's colour. SetActiveColorsAndStickers starts a new section with nothing selected, while
 * Refresh rebuilds the row after a change and keeps the selection. Both go through ShowButtons,
 * which reads the figure, reuses the buttons made so far and clones more when they run out. A
 * press is marked here and passed on through OnClickButton; opening the matching list is left to
 * the listener.
 */
#include "wardrobe/UI_HolderButtonsCustomizeClothes.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Shape.h"
#include "rooms/bag/ShowSticker.h"
#include "wardrobe/UI_CustomizationCard.h"

ENGINE_COMPONENT(UI_BtnColorStickerForClothing);
ENGINE_COMPONENT(UI_HolderButtonsCustomizeClothes);

// The key under which presses of colour buttons are counted in the saved data. Under another name
// the count would be lost and the hint could come back.
static constexpr const char* TimesPressed = "avatarCustomizationChangeColor";

// --- One button ---

void UI_BtnColorStickerForClothing::Fields(engine::FieldList& f) {
    f("_imageColor", _imageColor)("_stickerLoader2DObject", _stickerLoader2DObject);
    f("_imageDefaultSticker", _imageDefaultSticker)("_imageSelected", _imageSelected);
}

engine::Button& UI_BtnColorStickerForClothing::button() const {
    return *GetComponent<engine::Button>();
}

// A COLOR button shows a swatch of the part, and a STICKER button the sticker itself or the
// default image. A STICKER_COLOR button shows the default image together with a swatch in the
// sticker's colour.
void UI_BtnColorStickerForClothing::Show(const SkinSlot& slot, const BodyPartMaterial& material) {
    _slot = slot;
    const bool isOfSticker = slot.type == TYPE_BUTTON::STICKER_COLOR;
    _imageColor->object().SetActive(slot.type != TYPE_BUTTON::STICKER);
    _imageColor->SetColor(ColorOf(isOfSticker ? material.idStickerColor : material.idColor));

    const bool hasSticker = slot.type == TYPE_BUTTON::STICKER &&
                            !StickerCatalogItem::IsEmptyStickerID(material.idSticker);
    // Stays null for a sticker id that the catalogue lacks, so that the default image appears
    // instead of an empty button.
    const auto* sticker =
        hasSticker ? GameData::stickerCatalog().GetItem(material.idSticker) : nullptr;
    _imageDefaultSticker->SetActive(slot.type != TYPE_BUTTON::COLOR && !sticker);
    _stickerLoader2DObject->object().SetActive(sticker);
    if (sticker) ShowSticker(*_stickerLoader2DObject, *sticker);
}

// --- The row ---

void UI_HolderButtonsCustomizeClothes::Fields(engine::FieldList& f) {
    f("_template", _template)("_containerHelpChangeColor", _containerHelpChangeColor);
}

void UI_HolderButtonsCustomizeClothes::SetActiveColorsAndStickers(BODY_SECTION section) {
    _section = section;
    _selected.reset();
    ShowButtons();
}

void UI_HolderButtonsCustomizeClothes::Refresh() {
    ShowButtons();
}

// If slot 0 has a colour and a sticker and slot 1 has a dependent colour, slot 0 gives three
// buttons and slot 1 none. With four buttons made earlier, the fourth is then hidden. When nothing
// is worn in the section, the whole row is hidden.
void UI_HolderButtonsCustomizeClothes::ShowButtons() {
    _shown = 0;
    const auto worn = _avatar->GetBodySkinDataFromSkin(_section);
    const int slots = worn ? static_cast<int>(worn->bodyPartMaterial.size()) : 0;
    for (int i = 0; i < slots; ++i) {
        if (BodySectionRules::IsSectionWithDependencyColor(_section, i)) continue;
        const BodyPartMaterial& material = worn->bodyPartMaterial[i];
        // A negative id means no colour button, but the slot can still offer a sticker.
        if (material.idColor >= 0) Add({_section, i, TYPE_BUTTON::COLOR}, material);
        if (!material.allowSticker) continue;
        Add({_section, i, TYPE_BUTTON::STICKER}, material);
        if (StickerCatalogItem::IsEmptyStickerID(material.idSticker)) continue;
        Add({_section, i, TYPE_BUTTON::STICKER_COLOR}, material);
    }
    for (std::size_t i = _shown; i < _colorStickerButtons.size(); ++i) {
        _colorStickerButtons[i]->object().SetActive(false);
    }
    // Both calls come last because they read the slots and the count that the loop has just set.
    MarkButtons();
    ControlHelp();
}

void UI_HolderButtonsCustomizeClothes::Add(const SkinSlot& slot, const BodyPartMaterial& material) {
    if (_shown == _colorStickerButtons.size()) {
        auto& made = engine::Clone(_template->object(), _template->object().parent());
        made.SetName("slot" + std::to_string(_shown + 1));
        auto* button = made.GetComponent<Button>();
        // The slot is read at the moment of the press, not captured, because the same button
        // stands for other slots after the next rebuild.
        button->button().Clicked +=
            {this, [this, button] { OnClickColorStickerButton(button->slot()); }};
        _colorStickerButtons.emplace_back(button);
    }
    Button& button = *_colorStickerButtons[_shown++];
    button.object().SetActive(true);
    button.Show(slot, material);
}

// With no selection the comparison is false for every button, so all marks go out.
void UI_HolderButtonsCustomizeClothes::MarkButtons() {
    for (const auto& button : _colorStickerButtons) {
        button->SetSelected(button->slot() == _selected);
    }
}

void UI_HolderButtonsCustomizeClothes::OnClickColorStickerButton(const SkinSlot& slot) {
    // Copied because the reference may lead into a button, and a listener that rebuilds the row
    // would overwrite the slot there.
    const SkinSlot pressed = slot;
    if (pressed.type == TYPE_BUTTON::COLOR) {
        const int times = Qelm_PersistentDataManager::GetInteger(TimesPressed);
        Qelm_PersistentDataManager::SaveInteger(TimesPressed, times + 1);
        _colorHasBeenClicked = true;
        ControlHelp();
    }
    // Set before the event is raised, so that a Refresh from a listener still marks the pressed
    // button.
    _selected = pressed;
    MarkButtons();
    OnClickButton.Invoke(pressed);
}

// Shows a hint to players who have not yet found out what the first button is for.
void UI_HolderButtonsCustomizeClothes::ControlHelp() {
    // Saved counts up to 3 still allow the hint, and the fourth press ends it for good. Within one
    // session the first press already hides it, through _colorHasBeenClicked.
    const bool isNew = Qelm_PersistentDataManager::GetInteger(TimesPressed) <= 3;
    const bool startsWithColor =
        _shown > 0 && _colorStickerButtons[0]->slot().type == TYPE_BUTTON::COLOR;
    _containerHelpChangeColor->SetActive(isNew && !_colorHasBeenClicked && startsWithColor);
}
