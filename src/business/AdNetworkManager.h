#pragma once

#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <string>

// Decides when an ad is due, and shows it. No ad network is connected: none ever is.
class AdNetworkManager : public Qelm_Singleton<AdNetworkManager> {
public:
    // Each question counts as an entry or an exit: ask once for each.
    bool CanShowInterstitialToUserEnterRoom() { return false; }
    bool CanShowInterstitialToUserExitRoom() { return false; }

    bool ShowInterstitial() { return false; } // whether it did

    // Gives the player something; `placement` says where it was asked for.
    bool IsRewardedVideoReady() { return false; }
    void ShowVideoReward(const std::string& /*placement*/) {}

    // What the network tells of an ad: "INTERSTITIAL_CLOSE" ...
    engine::Event<const std::string&> OnAdNetworkResponse;
};
