/*
 * Switches the panel's text and background on and off through null checks, so a panel may lack
 * either.
 */
#include "Scripts/Qelm_Framework/UI_PopUpMessage.h"

#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_PopUpMessage);

void UI_PopUpMessage::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f.Optional("_fadeBackground", _fadeBackground);
    f.Optional("_labelDescription", _labelDescription);
}

void UI_PopUpMessage::SetLabelDescription(std::string_view text) {
    // Setting a text also shows the label, so it undoes an earlier HideLabelDescription.
    ShowDescription(true);
    if (_labelDescription) _labelDescription->SetText(text);
}

void UI_PopUpMessage::ShowDescription(bool visible) {
    if (_labelDescription) _labelDescription->object().SetActive(visible);
}

void UI_PopUpMessage::ShowBackground(bool visible) {
    if (_fadeBackground) _fadeBackground->SetActive(visible);
}
