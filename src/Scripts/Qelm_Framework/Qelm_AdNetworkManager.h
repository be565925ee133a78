#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"

#include <memory>
#include <string_view>
#include <vector>

// The game's access to its advert networks. Every call goes to the network that is named, or else
// to the one that was added last. Without a network nothing happens.
class Qelm_AdNetworkManager : public Qelm_Singleton<Qelm_AdNetworkManager> {
public:
    using Parameters = IAdNetwork::Parameters;
    using Id = std::string_view;

    // Starts the network. A second one of the same id is refused.
    void AddInstance(std::unique_ptr<IAdNetwork> instance,
                     const Qelm_AdNetworkInitParams& parameters);

    void ShowInterstitial(const Parameters& parameters = {}, Id network = {});
    void ShowRewardedVideo(const Parameters& parameters = {}, Id network = {});
    bool IsInterstitialReady(const Parameters& parameters = {}, Id network = {}) const;
    bool IsRewardedVideoReady(const Parameters& parameters = {}, Id network = {}) const;
    void LoadInterstitial(const Parameters& parameters = {}, Id network = {});
    void LoadRewardedVideo(const Parameters& parameters = {}, Id network = {});
    bool IsReady(Id network = {}) const;

    void AddCallBack(CallBackFunctionAdNetwork callback, Id network);
    void DeleteCallBack(const CallBackFunctionAdNetwork& callback, Id network);

private:
    IAdNetwork* Find(Id network) const;

    std::vector<std::unique_ptr<IAdNetwork>> _adNetworks;
};
