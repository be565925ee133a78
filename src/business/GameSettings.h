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

// What the builder of a client decides: content/settings/GameSettings.json holds what is shipped,
// the client's option --settings names a file that changes some of it (an own server, a test
// account).
struct GameSettingsSO {
    BOOLEAN_OPTIONS useRemoteConfig = BOOLEAN_OPTIONS::YES;
    ASSET_BUNDLE_OPTIONS assetBundle = ASSET_BUNDLE_OPTIONS::LOCAL;
    MULTIPLAYER_MODE multiplayerMode = MULTIPLAYER_MODE::LOCAL;
    // The cloud that the game server trusts. Without them a cloud is played on this machine.
    std::string firebaseUrl, firebaseApiKey;
    std::string ip;
    int port = 9933;
    // For the e-mail buttons of developers; never part of what is shipped.
    std::string userMail, userMailPassword;
    // For the tools: an account to be made, and what they call themselves.
    std::string newUserMail, newUserMailPassword, toolsNick;
    bool useMailForAuthentication = false;
    bool showLogo = false;
    bool showButtonRegisterWithMail = false;
    std::string googleWebClientId; // of the game's own project at Google
    // Whether the bank takes play money. Left out: where a game server gives gold for it.
    std::optional<BOOLEAN_OPTIONS> playMoney;
    // What the game's products begin with in the phones' stores.
    std::string appleProductPrefix, googleProductPrefix;
    // The game's adverts, and what their networks are told of the player's data.
    std::string adUnitInterstitial, adUnitRewardedVideo, adUnitBanner;
    bool adConsent = true, adDoNotSell = true;
    std::vector<std::string> parkCodes; // promotional codes that are hidden in the park
    // Pages that buttons open. Without a page its button isn't there.
    std::string termsUrl, storeUrl;
    std::map<std::string, std::string> socialMediaUrls; // by network: "discord", "tiktok" ...

    // A file that is missing or damaged, or names a setting that there isn't, gives one line in the
    // log and changes nothing.
    bool Read(const std::filesystem::path& file);
};

class GameSettings : public Qelm_Singleton<GameSettings> {
public:
    const GameSettingsSO& GameSettingsData() const { return _gameSettings; }
    void Set(GameSettingsSO settings) { _gameSettings = std::move(settings); }

    // Read after the shipped settings, whenever the manager is made. False: it can't be.
    static bool SetOwnFile(std::filesystem::path file);
    static GameSettingsSO Read();

    void Initialize() override;

private:
    GameSettingsSO _gameSettings;
};
