#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "business/AdNetworkRemoteConfig.h"
#include "business/RateMeConfig.h"
#include "services/cloud/Result.h"

#include <map>
#include <optional>
#include <string>

// A message that the configuration can make the game show instead of connecting.
struct OfflineMessageData {
    bool showOfflineMessage = false;
    std::string messageDescription;
    std::string buttonText;
    bool showButton = false;
    std::string androidUrl, iosUrl;
};

// Configuration values by key. They come from the cloud, with built-in defaults, or from the game's
// settings if these switch remote configuration off. This class runs the start-up step
// "ConnectRemoteConfig", which always succeeds: if the cloud doesn't answer, the defaults are used.
class RemoteConfigManager : public Qelm_Singleton<RemoteConfigManager> {
public:
    // After this time the start-up goes on with the defaults; a late answer changes nothing.
    static constexpr float FetchTimeOut = 15;

    std::string GetData(const std::string& key) const;
    std::string GetDataRemoteConfig(const std::string& key) const;

    std::optional<OfflineMessageData> GetOfflineMessageData() const;
    RateMeConfig GetRateMeConfig() const;
    AdNetworkRemoteConfig GetAdNetworkConfig() const;

    static RateMeConfig GetDefaultRateMeConfig();
    static AdNetworkRemoteConfig GetDefaultAdNetworkRemoteConfig();
    static std::string GetDefaultWordFilter();

protected:
    void OnStarted() override;

private:
    engine::Routine SetRemoteConfigDefaults();
    engine::Routine GiveUpLater();
    void DefaultsSet(const services::Result<services::Done>& result);
    void Fetched(const services::Result<services::Done>& result);
    void Activated(const services::Result<services::Done>& result);
    void Finish();

    std::map<std::string, std::string> _remoteDefault;
    bool _finished = false;
};
