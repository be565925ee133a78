/*
 * Keeps the advert networks and passes each call on to one of them. Networks are added and started
 * first; after that every request looks up its network by id and forwards to it, and a failed
 * lookup ends the call quietly or answers false.
 */
#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

ENGINE_COMPONENT(Qelm_AdNetworkManager);

using AdNetworks = Qelm_AdNetworkManager;

// Takes ownership. A refused instance is destroyed on return, without having been initialized.
void AdNetworks::AddInstance(std::unique_ptr<IAdNetwork> instance,
                             const Qelm_AdNetworkInitParams& parameters) {
    const std::string id = instance->GetIdNetworkId();
    if (Find(id)) {
        return Qelm_DebugConsole::ErrorLog("Qelm_AdNetworkManager:AddInstance",
                                           "Ad Network already added:" + id);
    }
    _adNetworks.push_back(std::move(instance));
    // The network is in the list before it starts, so calls that come back to the manager during
    // Initialize already find it.
    _adNetworks.back()->Initialize(parameters);
}

// With "a" and then "b" added, an empty id gives "b" and an unknown one gives null. The pointer
// outlasts growth of the vector, which moves the owners and not the networks.
IAdNetwork* AdNetworks::Find(Id network) const {
    if (network.empty()) return _adNetworks.empty() ? nullptr : _adNetworks.back().get();
    for (const auto& each : _adNetworks) {
        if (each->GetIdNetworkId() == network) return each.get();
    }
    return nullptr;
}

void AdNetworks::ShowInterstitial(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->ShowInterstitial(parameters);
}

void AdNetworks::ShowRewardedVideo(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->ShowRewardedVideo(parameters);
}

bool AdNetworks::IsInterstitialReady(const Parameters& parameters, Id network) const {
    const auto* found = Find(network);
    return found && found->IsInterstitialReady(parameters);
}

bool AdNetworks::IsRewardedVideoReady(const Parameters& parameters, Id network) const {
    const auto* found = Find(network);
    return found && found->IsRewardedVideoReady(parameters);
}

void AdNetworks::LoadInterstitial(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->LoadInterstitial(parameters);
}

void AdNetworks::LoadRewardedVideo(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->LoadRewardedVideo(parameters);
}

bool AdNetworks::IsReady(Id network) const {
    const auto* found = Find(network);
    return found && found->IsReady();
}

// Nothing is stored for later: a callback for a network that isn't added yet is lost.
void AdNetworks::AddCallBack(CallBackFunctionAdNetwork callback, Id network) {
    if (auto* found = Find(network)) found->AddCallBack(std::move(callback));
}

void AdNetworks::DeleteCallBack(const CallBackFunctionAdNetwork& callback, Id network) {
    if (auto* found = Find(network)) found->DeleteCallBack(callback);
}
