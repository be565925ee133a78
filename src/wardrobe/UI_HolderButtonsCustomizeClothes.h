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

// A slot of a dressed section, and what of it.
struct SkinSlot {
    BODY_SECTION section = BODY_SECTION::BODY;
    int index = 0;
    TYPE_BUTTON type = TYPE_BUTTON::COLOR;

    bool operator==(const SkinSlot&) const = default;
};

// One button, in the colour or with the sticker that the slot has. Where there is no sticker yet,
// and on a sticker's colour, is the sign that stands for all of them.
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
    void Refresh(); // the same section, with the pressed button still marked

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
