#pragma once

#include "engine/core/Callback.h"

#include <map>
#include <string>

struct Qelm_AdNetworkInitParams {
    std::string _id1, _id2, _id3; // the ad units: interstitial, rewarded video, banner
    bool _stateRewardedVideo = false, _stateInterstitial = false;
    bool _stateOfferwall = false, _stateBanner = false;
};

struct Qelm_AdNetworkCallbackParams {
    std::string _placement;
    int _rewardAmount = 0;
    bool _availability = false;
};

// `eventValue` is "INTERSTITIAL_" followed by READY, FAIL, SUCCESS, CLICK, CLOSE, SHOW_FAIL or
// LOAD_FAIL, or "VIDEO_AD_" followed by FAIL, OPEN, CLICK, SUCCESS, CLOSE or AVAILABILITY_CHANGED.
using CallBackFunctionAdNetwork =
    engine::Callback<void(const std::string& eventValue, const std::string& idNetwork,
                          const Qelm_AdNetworkCallbackParams& parameter)>;

// A network that brings adverts.
class IAdNetwork {
public:
    using Parameters = std::map<std::string, std::string>;

    virtual ~IAdNetwork() = default;
    virtual void Initialize(const Qelm_AdNetworkInitParams& parameters) = 0;
    virtual void ShowInterstitial(const Parameters& parameters) = 0;
    virtual void ShowRewardedVideo(const Parameters& parameters) = 0;
    virtual bool IsInterstitialReady(const Parameters& parameters) const = 0;
    virtual bool IsRewardedVideoReady(const Parameters& parameters) const = 0;
    virtual void AddCallBack(CallBackFunctionAdNetwork callback) = 0;
    virtual void DeleteCallBack(const CallBackFunctionAdNetwork& callback) = 0;
    virtual void LoadInterstitial(const Parameters& parameters) = 0;
    virtual void LoadRewardedVideo(const Parameters& parameters) = 0;
    virtual std::string GetIdNetworkId() const = 0;
    virtual bool IsReady() const = 0;
};
