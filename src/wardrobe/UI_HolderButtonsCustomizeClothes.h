#pragma once

#include "avatars/AvatarCustomizationController.h"
#include "engine/core/Callback.h"
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"

class Load2DObject;

namespace engine {
class Button;
class Shape;
} // namespace engine

// What a button of the row changes.
NAMED_ENUM(TYPE_BUTTON, COLOR, STICKER, STICKER_COLOR);

// What can be changed of a worn section: the colour or the sticker of one slot.
struct SkinSlot {
    BODY_SECTION section = BODY_SECTION::BODY;
    int index = 0;
    TYPE_BUTTON type = TYPE_BUTTON::COLOR;

    bool operator==(const SkinSlot&) const = default;
};

// One button, which shows the slot's colour or sticker. A generic sticker icon stands for a sticker
// that isn't there yet, and marks the button for a sticker's colour.
class UI_BtnColorStickerForClothing : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Show(const SkinSlot& slot, const BodyPartMaterial& material);
    void SetSelected(bool selected) { _imageSelected->SetActive(selected); }
    const SkinSlot& slot() const { return _slot; }
    engine::Button& button() const;

private:
    engine::Ref<engine::Shape> _imageColor;
    engine::Ref<Load2DObject> _stickerLoader2DObject;
    engine::Ref<engine::SceneObject> _imageDefaultSticker, _imageSelected;
    SkinSlot _slot;
};

// The colours and stickers of the section that was chosen last: a button for each that the player
// can change.
class UI_HolderButtonsCustomizeClothes : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    engine::Event<const SkinSlot&> OnClickButton;

    void SetAvatar(AvatarCustomizationController& avatar) { _avatar = &avatar; }
    void SetActiveColorsAndStickers(BODY_SECTION section);
    void Refresh(); // updates the same section; the pressed button stays marked

private:
    using Button = UI_BtnColorStickerForClothing;

    void ShowButtons();
    void Add(const SkinSlot& slot, const BodyPartMaterial& material);
    void OnClickColorStickerButton(const SkinSlot& slot);
    void MarkButtons();
    void ControlHelp();

    engine::Ref<Button> _template;
    engine::Ref<engine::SceneObject> _containerHelpChangeColor;
    engine::Ref<AvatarCustomizationController> _avatar;

    std::vector<engine::Ref<Button>> _colorStickerButtons; // as many as were ever needed
    std::size_t _shown = 0;
    BODY_SECTION _section = BODY_SECTION::BODY;
    std::optional<SkinSlot> _selected;
    bool _colorHasBeenClicked = false;
};
