/*
 * Fills Qelm_Language with a text table for each game language, then settles which one is current.
 * OnCreated hands the content folder to Load, which reads the files first and chooses afterwards,
 * from the stored code or the device's language.
 */
#include "Scripts/Qelm_Framework/InitLanguages.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/core/ContentPath.h"
#include "engine/core/LineOf.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "engine/core/Unicode.h"
#include "services/device/DeviceLanguage.h"

#include <algorithm>
#include <fstream>
#include <iterator>

ENGINE_COMPONENT(InitLanguages);

namespace {

// A language of the game. Without a stored choice the device's language is used, or else English.
struct Language {
    // Also the value stored as the player's choice, so renaming a code makes earlier choices
    // unknown.
    const char* code;
    const char* file;
    const char* deviceLanguage; // empty: never chosen automatically
};
constexpr Language Languages[] = {
    {"FIL", "lang_fil", ""}, {"ID", "lang_id", "id"}, {"SV", "lang_sv", "sv"},
    {"IT", "lang_it", "it"}, {"DE", "lang_de", "de"}, {"FR", "lang_fr", "fr"},
    {"PT", "lang_pt", "pt"}, {"EN", "lang_en", "en"}, {"ES", "lang_es", "es"},
};

const char* CodeOfDevice() {
    const std::string device = services::DeviceLanguage();
    const auto* found = std::ranges::find_if(
        Languages, [&](const Language& each) { return each.deviceLanguage == device; });
    // An empty device language would match the FIL row, whose entry is empty too, hence the
    // separate test. For example, "sv" gives SV, while "ja" matches no row and gives EN.
    return device.empty() || found == std::end(Languages) ? "EN" : found->code;
}

} // namespace

void InitLanguages::OnCreated() {
    static bool isReady = false;
    // The exchange returns the old value, so only the first instance loads and later ones do
    // nothing.
    if (!std::exchange(isReady, true)) Load(engine::ContentPath("language"));
}

void InitLanguages::Load(const std::filesystem::path& folder) {
    for (const Language& each : Languages) {
        const std::string path = folder / (std::string(each.file) + ".xml");
        std::ifstream file(path);
        if (!file) {
            // A file that can't be opened costs only its own language; the others still load.
            engine::LogError(path + ": cannot be read");
            continue;
        }
        const auto text = engine::ReadToEnd<std::string>(file);
        // The text is added even if it is not valid UTF-8; the log names the line where the valid
        // part ends.
        if (const auto end = engine::EndOfUtf8(text); end < text.size())
            engine::LogError(path + ":" + std::to_string(engine::LineOf(text, end)) +
                             ": save the file as UTF-8, this isn't");
        Qelm_Language::AddLanguageFromXMLString(each.code, text);
    }

    Qelm_Language::SetCurrentLanguage("EN"); // stays if the stored code is unknown
    const std::string stored = Qelm_PersistentDataManager::GetString("currentLanguage");
    if (!stored.empty()) {
        Qelm_Language::SetCurrentLanguage(stored);
        return;
    }
    const char* code = CodeOfDevice();
    Qelm_Language::SetCurrentLanguage(code);
    // Storing the device's language fixes it: a later change on the device no longer affects the
    // game.
    Qelm_PersistentDataManager::SaveString("currentLanguage", code);
}
