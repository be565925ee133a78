/*
 * Declares a panel whose show and hide calls go through two private methods, so that the null
 * checks for its optional parts stand in one place.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <string_view>

namespace engine {
class Label;
}

// A plain panel with a text and a background, both optional.
class UI_PopUpMessage : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;
    // UI_SystemManager enters the panel in its table under this id; of several with the same id it
    // keeps the first.
    UI_ElementType elementType() const override { return UI_ElementType::POP_UP_MSG; }

    void SetLabelDescription(std::string_view text);
    void ShowLabelDescription() { ShowDescription(true); }
    void HideLabelDescription() { ShowDescription(false); }
    void ShowFadeBackground() { ShowBackground(true); }
    void HideFadeBackground() { ShowBackground(false); }

private:
    void ShowDescription(bool visible);
    void ShowBackground(bool visible);

    engine::Ref<engine::SceneObject> _fadeBackground;
    engine::Ref<engine::Label> _labelDescription;
};
