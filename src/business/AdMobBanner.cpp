/*
 * Starts the advert kit and, once that has succeeded, loads a banner and an interstitial with the
 * unit ids from the game settings. Loading is asynchronous, and its outcome is only logged. An
 * interstitial is shown on request if the kit has one ready.
 */
#include "business/AdMobBanner.h"

#include "business/GameSettings.h"
#include "engine/core/Log.h"

ENGINE_COMPONENT(AdMobBanner);

using services::Adverts;
using services::Done;
using services::Result;

// Knows two kinds only: anything but a banner is named an interstitial, so callers must keep
// rewarded videos out.
static std::string LoadedName(Adverts::Kind kind) {
    return kind == Adverts::Kind::Banner ? "Banner view" : "Interstitial ad";
}

void AdMobBanner::OnStarted() {
    Adverts& kit = Adverts::Get();
    // Subscribes before the start, so that no event is missed.
    kit.Happened += {this, &AdMobBanner::OnHappened};
    const auto started = [this](const Result<std::vector<Adverts::Mediator>>& result) {
        // If the kit fails to start, nothing is loaded and later requests end at the readiness
        // test.
        if (!result.isOk()) return;
        engine::Log(">>>>> Admob Initialized");
        const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
        Load(Kind::Banner, settings.adUnitBanner);
        Load(Kind::Interstitial, settings.adUnitInterstitial);
    };
    kit.Start({this, started});
}

void AdMobBanner::Load(Kind kind, const std::string& unitId) {
    const auto loaded = [kind](const Result<Done>& result) {
        if (result.isOk()) return engine::Log(LoadedName(kind) + " loaded");
        engine::LogError(LoadedName(kind) + " failed to load: " + result.error.message);
    };
    Adverts::Get().Load(kind, unitId, {this, loaded});
}

void AdMobBanner::ShowInterstitialAd() {
    Adverts& kit = Adverts::Get();
    if (!kit.CanShow(Kind::Interstitial)) {
        return engine::LogError("Interstitial ad is not ready yet.");
    }
    engine::Log("Showing interstitial ad.");
    kit.Show(Kind::Interstitial);
}

void AdMobBanner::OnHappened(Kind kind, Happening happening) {
    // The kit reports the events of all kinds here, also those of videos that others show.
    if (kind != Kind::RewardedVideo) engine::Log(LoadedName(kind) + Adverts::Describe(happening));
}
