/*
 * Builds the client's settings in layers: the defaults of GameSettingsSO, then the shipped file,
 * then the file named with SetOwnFile. A file changes only the settings it names, and is applied
 * as a whole or not at all. SetOwnFile has to come before Initialize, which stores the result of
 * Read.
 */
#include "business/GameSettings.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"

#include <nlohmann/json.hpp>

#include <fstream>

ENGINE_COMPONENT(GameSettings);

namespace {

std::filesystem::path ownFile;

using nlohmann::json;

// Also erases the key from `settings`, so that only misspelt keys are left at the end.
template<class T>
void Take(json& settings, const char* key, T& value) {
    // A key that is absent leaves the value of the layer below.
    const auto found = settings.find(key);
    if (found == settings.end()) return;
    if constexpr (engine::NamedEnum<T>) {
        // Enums are written by name: "YES" for useRemoteConfig gives BOOLEAN_OPTIONS::YES, while
        // "MAYBE" throws `useRemoteConfig cannot be "MAYBE"`.
        const auto named = engine::EnumValue<T>(found->template get<std::string>());
        if (!named) throw std::runtime_error(std::string(key) + " cannot be " + found->dump());
        value = *named;
    } else {
        try {
            found->get_to(value);
        } catch (const json::exception& error) { // its text doesn't name the key
            throw std::runtime_error(std::string(key) + ": " + error.what());
        }
    }
    settings.erase(found);
}

// Creates the value only if the key is present, so an empty optional still means that no file has
// decided.
template<class T>
void Take(json& settings, const char* key, std::optional<T>& value) {
    if (settings.contains(key)) Take(settings, key, value.emplace());
}

} // namespace

bool GameSettingsSO::Read(const std::filesystem::path& file) {
    try {
        std::ifstream stream(file);
        if (!stream) throw std::runtime_error("cannot be read");
        json settings = json::parse(stream);
        // Works on a copy, so that an error at a late key leaves *this without the earlier ones.
        GameSettingsSO read = *this;
        Take(settings, "useRemoteConfig", read.useRemoteConfig);
        Take(settings, "assetBundle", read.assetBundle);
        Take(settings, "multiplayerMode", read.multiplayerMode);
        Take(settings, "firebaseUrl", read.firebaseUrl);
        Take(settings, "firebaseApiKey", read.firebaseApiKey);
        Take(settings, "ip", read.ip);
        Take(settings, "port", read.port);
        Take(settings, "userMail", read.userMail);
        Take(settings, "userMailPassword", read.userMailPassword);
        Take(settings, "newUserMail", read.newUserMail);
        Take(settings, "newUserMailPassword", read.newUserMailPassword);
        Take(settings, "toolsNick", read.toolsNick);
        Take(settings, "useMailForAuthentication", read.useMailForAuthentication);
        Take(settings, "showLogo", read.showLogo);
        Take(settings, "showButtonRegisterWithMail", read.showButtonRegisterWithMail);
        Take(settings, "googleWebClientId", read.googleWebClientId);
        Take(settings, "playMoney", read.playMoney);
        Take(settings, "appleProductPrefix", read.appleProductPrefix);
        Take(settings, "googleProductPrefix", read.googleProductPrefix);
        Take(settings, "adUnitInterstitial", read.adUnitInterstitial);
        Take(settings, "adUnitRewardedVideo", read.adUnitRewardedVideo);
        Take(settings, "adUnitBanner", read.adUnitBanner);
        Take(settings, "adConsent", read.adConsent);
        Take(settings, "adDoNotSell", read.adDoNotSell);
        Take(settings, "parkCodes", read.parkCodes);
        Take(settings, "termsUrl", read.termsUrl);
        Take(settings, "storeUrl", read.storeUrl);
        Take(settings, "socialMediaUrls", read.socialMediaUrls);
        // The known keys have been erased by now. A new field needs its own Take above, or a file
        // that names it is rejected here.
        if (!settings.empty()) {
            throw std::runtime_error("there is no setting \"" + settings.begin().key() + "\"");
        }
        *this = std::move(read);
        return true;
    } catch (const std::exception& error) {
        engine::LogError(file.string() + ": " + error.what());
        return false;
    }
}

bool GameSettings::SetOwnFile(std::filesystem::path file) {
    ownFile = std::move(file);
    // A trial on default settings that are thrown away, so that errors show at once; Read parses
    // the file again. The path is kept even if the trial fails, and an empty path removes the own
    // file.
    return ownFile.empty() || GameSettingsSO().Read(ownFile);
}

GameSettingsSO GameSettings::Read() {
    GameSettingsSO settings;
    // The results are ignored on purpose: a file that fails is logged, and the settings so far
    // remain in use.
    settings.Read(engine::ContentPath("settings/GameSettings.json"));
    if (!ownFile.empty()) settings.Read(ownFile);
    return settings;
}

void GameSettings::Initialize() {
    _gameSettings = Read();
}
