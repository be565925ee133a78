/*
 * Hands the text straight to the label bound as _textLabel, which the scene has to provide.
 */
#include "Scripts/Qelm_Framework/UI_GenericButtonWithText.h"

#include "engine/core/Fields.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_GenericButtonWithText);

void UI_GenericButtonWithText::Fields(engine::FieldList& f) {
    f("_textLabel", _textLabel);
}

void UI_GenericButtonWithText::SetText(std::string_view text) {
    _textLabel->SetText(text);
}
