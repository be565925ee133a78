/*
 * Opens and closes the shared loader on behalf of the screens, and does nothing where no loader
 * exists.
 */
#include "startup/UI_AbstractZaredoZadedScreen.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"

void UI_AbstractZaredoZadedScreen::ShowLoader(std::string_view textKey) {
    auto* loader = UI_LoaderScreen::Instance();
    if (!loader) return;
    // An empty key gives a loader without text instead of a lookup of an empty key.
    loader->OpenBlack(textKey.empty() ? std::string() : Qelm_Language::GetTextByKey(textKey),
                      false);
}

void UI_AbstractZaredoZadedScreen::HideLoader() {
    if (auto* loader = UI_LoaderScreen::Instance()) loader->Close();
}
