#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "services/adverts/Adverts.h"

#include <array>

// The network "ADMOB": keeps one interstitial and one rewarded video ready. It loads the next when
// one has been used or has failed to open, and tries again later when one can't be loaded.
class AdNetworkAdMobManager : public IAdNetwork, public engine::Trackable {
public:
    static constexpr const char* Id = "ADMOB";

    void Initialize(const Qelm_AdNetworkInitParams& parameters) override;
    void ShowInterstitial(const Parameters&) override { Show(Kind::Interstitial); }
    void ShowRewardedVideo(const Parameters&) override { Show(Kind::RewardedVideo); }
    bool IsInterstitialReady(const Parameters&) const override;
    bool IsRewardedVideoReady(const Parameters&) const override;
    void AddCallBack(CallBackFunctionAdNetwork callback) override {
        OnCallBackFunction += std::move(callback);
    }
    void DeleteCallBack(const CallBackFunctionAdNetwork& callback) override {
        OnCallBackFunction -= callback;
    }
    void LoadInterstitial(const Parameters&) override { Load(Kind::Interstitial); }
    void LoadRewardedVideo(const Parameters&) override { Load(Kind::RewardedVideo); }
    std::string GetIdNetworkId() const override { return Id; }
    bool IsReady() const override { return _isReady; }

private:
    using Kind = services::Adverts::Kind;
    using Happening = services::Adverts::Happening;
    struct Unit {
        std::string id;
        int counterOnFail = Retries;
    };
    static constexpr int Retries = 3; // immediate retries before one that waits

    void Started(const services::Result<std::vector<services::Adverts::Mediator>>& result);
    void Load(Kind kind);
    void Loaded(Kind kind, const services::Result<services::Done>& result);
    void Show(Kind kind);
    void OnHappened(Kind kind, Happening happening);
    void OnEarned(const services::Adverts::Reward& reward);
    void LoadAfterFailure(Kind kind);
    void Raise(const char* eventValue, const Qelm_AdNetworkCallbackParams& parameter = {});

    Unit& UnitOf(Kind kind) { return _units[std::size_t(kind)]; }

    engine::Event<const std::string&, const std::string&, const Qelm_AdNetworkCallbackParams&>
        OnCallBackFunction;
    std::array<Unit, 2> _units; // by Kind
    bool _isReady = false;
};
