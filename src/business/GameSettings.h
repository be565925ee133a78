#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

NAMED_ENUM(BOOLEAN_OPTIONS, YES, NO);
NAMED_ENUM(ASSET_BUNDLE_OPTIONS, LOCAL, BUNDLE);
NAMED_ENUM(MULTIPLAYER_MODE, LOCAL, MULTIPLAYER);

// The settings that the builder of a client chooses. content/settings/GameSettings.json holds what
// is shipped; the client's option --settings names a file that changes some of it (another server,
// a test account).
struct GameSettingsSO {
    BOOLEAN_OPTIONS useRemoteConfig = BOOLEAN_OPTIONS::YES;
    ASSET_BUNDLE_OPTIONS assetBundle = ASSET_BUNDLE_OPTIONS::LOCAL;
    MULTIPLAYER_MODE multiplayerMode = MULTIPLAYER_MODE::LOCAL;
    // The cloud that the game server trusts. If empty, a cloud inside this program is used.
    std::string firebaseUrl, firebaseApiKey;
    std::string ip;
    int port = 9933;
    // For the e-mail buttons of developers; never part of what is shipped.
    std::string userMail, userMailPassword;
    // For the tools: an account that they register, and its user name.
    std::string newUserMail, newUserMailPassword, toolsNick;
    bool useMailForAuthentication = false;
    bool showLogo = false;
    bool showButtonRegisterWithMail = false;
    std::string googleWebClientId; // belongs to the game's own project at Google
    // Whether the bank accepts play money. By default only with MULTIPLAYER: the LOCAL server gives
    // nothing for it.
    std::optional<BOOLEAN_OPTIONS> playMoney;
    // The prefixes of the game's products in the phones' stores.
    std::string appleProductPrefix, googleProductPrefix;
    // The game's adverts, and the consents that are passed on to their networks.
    std::string adUnitInterstitial, adUnitRewardedVideo, adUnitBanner;
    bool adConsent = true, adDoNotSell = true;
    std::vector<std::string> parkCodes; // promotional codes that are hidden in the park
    // Pages that buttons open. A button without a page isn't shown.
    std::string termsUrl, storeUrl;
    std::map<std::string, std::string> socialMediaUrls; // by network: "discord", "tiktok" ...

    // A file that is missing or damaged, or names an unknown setting, gives one line in the log and
    // changes nothing.
    bool Read(const std::filesystem::path& file);
};

class GameSettings : public Qelm_Singleton<GameSettings> {
public:
    const GameSettingsSO& GameSettingsData() const { return _gameSettings; }
    void Set(GameSettingsSO settings) { _gameSettings = std::move(settings); }

    // Names a file that Read applies after the shipped settings. False: it is missing or wrong.
    static bool SetOwnFile(std::filesystem::path file);
    static GameSettingsSO Read();

    void Initialize() override;

private:
    GameSettingsSO _gameSettings;
};
