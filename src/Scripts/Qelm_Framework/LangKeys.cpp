/*
 * Picks text keys from fixed lists, one at random for claim buttons and one for the current
 * language. The first is returned as translated text, the second as a key that the caller has to
 * look up.
 */
#include "Scripts/Qelm_Framework/LangKeys.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/core/Random.h"

#include <iterator>
#include <utility>

std::string LangKeys::GetRandomClaimText() {
    static constexpr std::string_view Keys[] = {
        "generic.label.claim", "generic.label.awesome", "generic.label.cool", "generic.label.nice",
        "generic.label.neat",  "generic.label.great",   "generic.label.yay",  "generic.label.yeah",
    };
    // The range follows the array's size, so a cheer can be added to the list alone.
    return Qelm_Language::GetTextByKey(Keys[engine::RandomIndex(std::size(Keys))]);
}

std::string_view LangKeys::GetLabelCurrenLanguage() {
    static constexpr std::pair<std::string_view, std::string_view> Names[] = {
        {"FIL", "generic.language.philippine"}, {"ES", "generic.language.spanish"},
        {"DE", "generic.language.german"},      {"PT", "generic.language.portuguese"},
        {"ID", "generic.language.indonesian"},  {"IT", "generic.language.italian"},
        {"SV", "generic.language.swedish"},     {"FR", "generic.language.french"},
    };
    for (const auto& [code, key] : Names) {
        if (code == Qelm_Language::GetCurrentLanguage()) return key;
    }
    // EN has no row and ends here, as does any code missing from the list.
    return "generic.language.english";
}
