#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "business/AdNetworkRemoteConfig.h"
#include "data/players/UserStatisticInformation.h"

#include <string>
#include <vector>

// Decides when an advert is due between hub and room, and lets players watch videos that the game
// server rewards: they see what they got when the video has gone. It begins when the cloud and its
// configuration are there; before, nothing is ever due or ready.
class AdNetworkManager : public Qelm_Singleton<AdNetworkManager>, public IReceiveTrama {
public:
    void Initialize() override { StartRoutine(StartNetwork()); }

    // Each question counts as an entry or an exit: ask once for each.
    bool CanShowInterstitialToUserEnterRoom();
    bool CanShowInterstitialToUserExitRoom();

    bool ShowInterstitial(); // whether one was ready

    // Where it was asked for decides on the reward: "ENERGY_PANEL", "MINIGAME_PANEL" or
    // "REFILL_ON_CRAFTING". Does nothing while no video is ready (Qelm_AdNetworkManager).
    void ShowVideoReward(const std::string& placement);
    static std::string TextOfVideoButton(); // with the energy that a video brings

    // Everything that the network tells, before it is dealt with here.
    engine::Event<const std::string&, const std::string&, const Qelm_AdNetworkCallbackParams&>
        OnAdNetworkResponse;

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    engine::Routine StartNetwork();
    bool IsInterstitialDue(const std::string& place, bool isActive, int& counter, int first,
                           int interval) const;
    void CallbackAdNetwork(const std::string& eventValue, const std::string& idNetwork,
                           const Qelm_AdNetworkCallbackParams& parameter);
    void VideoHasGone();

    AdNetworkRemoteConfig _adNetworkRemoteConfig;
    int _counterInterstitialEnterRoom = 0, _counterInterstitialExitRoom = 0;
    std::string _placementId; // of the last video
    bool _videoAdShowing = false;
    std::vector<UserStatisticInformation> _listUserStatisticInformation; // to be shown behind it
};
