#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "business/AdNetworkRemoteConfig.h"
#include "data/players/UserStatisticInformation.h"

#include <string>
#include <vector>

// Decides when an advert is due between hub and room, and lets players watch videos that the game
// server rewards: they see the reward when the video has closed. It starts once the cloud and its
// configuration are ready; before that, nothing is ever due or ready.
class AdNetworkManager : public Qelm_Singleton<AdNetworkManager>, public IReceiveTrama {
public:
    void Initialize() override { StartRoutine(StartNetwork()); }

    // Call these only once for each entry or exit: every call is counted as one.
    bool CanShowInterstitialToUserEnterRoom();
    bool CanShowInterstitialToUserExitRoom();

    bool ShowInterstitial(); // false: none was ready

    // `placement` decides on the reward: "ENERGY_PANEL", "MINIGAME_PANEL" or "REFILL_ON_CRAFTING".
    // Does nothing if no video is ready: ask Qelm_AdNetworkManager first.
    void ShowVideoReward(const std::string& placement);
    static std::string TextOfVideoButton(); // names the energy that a video brings

    // Raised for every event of the network, before this manager reacts to it.
    engine::Event<const std::string&, const std::string&, const Qelm_AdNetworkCallbackParams&>
        OnAdNetworkResponse;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    engine::Routine StartNetwork();
    bool IsInterstitialDue(const std::string& place, bool isActive, int& counter, int first,
                           int interval) const;
    void CallbackAdNetwork(const std::string& eventValue, const std::string& idNetwork,
                           const Qelm_AdNetworkCallbackParams& parameter);
    engine::Routine ClaimReward(std::string placement);
    void VideoHasGone();

    AdNetworkRemoteConfig _adNetworkRemoteConfig;
    int _counterInterstitialEnterRoom = 0, _counterInterstitialExitRoom = 0;
    std::string _placementId; // where the last video was offered
    bool _videoAdShowing = false;
    std::vector<UserStatisticInformation> _listUserStatisticInformation; // shown after the video
};
