/*
 * Covers the screen with a black or a green background, an optional logo and an optional text, all
 * set before the panel opens. OnCreated stores the loader in a slot that Instance reads, and a
 * loader created later replaces the earlier one.
 */
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"

#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_LoaderScreen);

static engine::Ref<UI_LoaderScreen>& Slot() {
    static engine::Ref<UI_LoaderScreen> slot;
    return slot;
}

UI_LoaderScreen* UI_LoaderScreen::Instance() {
    return Slot();
}

void UI_LoaderScreen::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_imgBlackBackground", _imgBlackBackground)("_imgGreenBackground", _imgGreenBackground);
    f("_imgLogo", _imgLogo)("_labelDescription", _labelDescription);
}

void UI_LoaderScreen::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    Slot() = this;
}

void UI_LoaderScreen::Show(std::string_view text, bool showLogo, bool black) {
    _imgBlackBackground->SetActive(black);
    _imgGreenBackground->SetActive(!black);
    _imgLogo->SetActive(showLogo);
    // SetText ignores an empty text, so without this the text of the previous opening would stay
    // visible.
    _labelDescription->object().SetActive(false);
    SetText(text);
    Open();
}

void UI_LoaderScreen::SetText(std::string_view text) {
    if (text.empty()) return;
    _labelDescription->object().SetActive(true);
    _labelDescription->SetText(text);
}
