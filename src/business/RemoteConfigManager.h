#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "business/AdNetworkRemoteConfig.h"
#include "business/RateMeConfig.h"
#include "services/cloud/Result.h"

#include <map>
#include <optional>
#include <string>

// A message that the makers show in place of connecting.
struct OfflineMessageData {
    bool showOfflineMessage = false;
    std::string messageDescription;
    std::string buttonText;
    bool showButton = false;
    std::string androidUrl, iosUrl;
};

// Configuration values by key: from the cloud, with defaults that are built in, or from the game's
// settings where these switch the cloud off. It drives the start-up step "ConnectRemoteConfig",
// which always ends in success: without the cloud the defaults answer.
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
