/*
 * Asks SDL for the preferred locales, best first, and keeps the language of the first one.
 */
#include "services/device/DeviceLanguage.h"

#include <SDL_locale.h>
#include <SDL_stdinc.h>

namespace services {

std::string DeviceLanguage() {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    std::string language = locales && locales->language ? locales->language : "";
    SDL_free(locales);
    return language;
}

} // namespace services
