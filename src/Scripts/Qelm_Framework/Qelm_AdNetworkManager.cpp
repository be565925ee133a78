#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"

ENGINE_COMPONENT(Qelm_AdNetworkManager);

using Manager = Qelm_AdNetworkManager;

void Manager::AddInstance(std::unique_ptr<IAdNetwork> instance,
                          const Qelm_AdNetworkInitParams& parameters) {
    const std::string id = instance->GetIdNetworkId();
    if (Find(id)) {
        return Qelm_DebugConsole::ErrorLog("Qelm_AdNetworkManager:AddInstance",
                                           "Ad Network already added:" + id);
    }
    _adNetworks.push_back(std::move(instance));
    _adNetworks.back()->Initialize(parameters);
}

IAdNetwork* Manager::Find(Id network) const {
    if (network.empty()) return _adNetworks.empty() ? nullptr : _adNetworks.back().get();
    for (const auto& each : _adNetworks) {
        if (each->GetIdNetworkId() == network) return each.get();
    }
    return nullptr;
}

void Manager::ShowInterstitial(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->ShowInterstitial(parameters);
}

void Manager::ShowRewardedVideo(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->ShowRewardedVideo(parameters);
}

bool Manager::IsInterstitialReady(const Parameters& parameters, Id network) const {
    const auto* found = Find(network);
    return found && found->IsInterstitialReady(parameters);
}

bool Manager::IsRewardedVideoReady(const Parameters& parameters, Id network) const {
    const auto* found = Find(network);
    return found && found->IsRewardedVideoReady(parameters);
}

void Manager::LoadInterstitial(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->LoadInterstitial(parameters);
}

void Manager::LoadRewardedVideo(const Parameters& parameters, Id network) {
    if (auto* found = Find(network)) found->LoadRewardedVideo(parameters);
}

bool Manager::IsReady(Id network) const {
    const auto* found = Find(network);
    return found && found->IsReady();
}

void Manager::AddCallBack(CallBackFunctionAdNetwork callback, Id network) {
    if (auto* found = Find(network)) found->AddCallBack(std::move(callback));
}

void Manager::DeleteCallBack(const CallBackFunctionAdNetwork& callback, Id network) {
    if (auto* found = Find(network)) found->DeleteCallBack(callback);
}
