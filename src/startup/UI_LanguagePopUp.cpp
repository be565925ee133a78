/*
 * Lets the player pick a language, saves the choice and announces it. Buttons and codes are
 * matched by index, both for the clicks and for the mark on the current language.
 */
#include "startup/UI_LanguagePopUp.h"

#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/ui/Button.h"
#include "startup/ScreenTools.h"

ENGINE_COMPONENT(UI_LanguagePopUp);

// The order has to follow that of _btnLanguage; moving one entry gives the buttons wrong
// languages.
static constexpr const char* Codes[] = {"EN", "ES", "PT", "FR", "DE", "IT", "SV", "ID", "FIL"};

void UI_LanguagePopUp::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_btnClose", _btnClose)("_btnLanguage", _btnLanguage);
}

void UI_LanguagePopUp::OnStarted() {
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
    _btnClose->Clicked += {this, &UI_LanguagePopUp::Close};
    // The shorter list sets the limit: with seven buttons, ID and FIL can't be chosen, and a tenth
    // button would get no handler.
    for (std::size_t i = 0; i < std::min(_btnLanguage.size(), std::size(Codes)); ++i) {
        const char* code = Codes[i];
        _btnLanguage[i]->GetComponent<engine::Button>()->Clicked +=
            {this, [this, code] { SetNewLanguage(code); }};
    }
}

void UI_LanguagePopUp::OnOpen() {
    PlayClick();
    MarkCurrentLanguage();
}

void UI_LanguagePopUp::MarkCurrentLanguage() {
    for (std::size_t i = 0; i < std::min(_btnLanguage.size(), std::size(Codes)); ++i) {
        if (auto* mark = _btnLanguage[i]->FindBelow("current")) {
            mark->SetActive(Qelm_Language::GetCurrentLanguage() == Codes[i]);
        }
    }
}

void UI_LanguagePopUp::SetNewLanguage(const char* code) {
    // The language is saved and set, and the pop-up closed, before listeners hear of it: the login
    // screen reacts by opening itself again.
    Qelm_PersistentDataManager::SaveString("currentLanguage", code);
    Qelm_Language::SetCurrentLanguage(code);
    Close();
    OnChangeLanguage.Invoke(code);
}

void UI_LanguagePopUp::Close() {
    // UI_LoginScreen::Open calls this whether or not the pop-up is open.
    if (isOpen()) Qelm_UI_AbstractElement::Close();
}

void UI_LanguagePopUp::OnClose() {
    PlayClick();
}

bool UI_LanguagePopUp::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    Close();
    return true;
}
