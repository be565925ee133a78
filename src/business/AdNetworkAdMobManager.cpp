/*
 * Wraps the advert kit as a network whose events are plain strings. Initialize stores the unit
 * ids, sets the consents, subscribes and starts the kit; Started then opens the gate _isReady and
 * loads both kinds. From there the kit's reports drive everything: Loaded, OnHappened and OnEarned
 * translate them, and Raise passes them to the subscribers. Closing, a failed opening and a failed
 * load each lead back to Load.
 */
#include "business/AdNetworkAdMobManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "business/GameSettings.h"
#include "business/Trace.h"
#include "engine/core/Tween.h"

using services::Adverts;
using services::Done;
using services::Result;

namespace {

void TraceAdvert(const std::string& text) {
    Trace(LOG_TYPE::ADVERTISING, text);
}

// Everything but an interstitial counts as a video here and in EventsOf, so a banner must not get
// this far.
const char* KindName(Adverts::Kind kind) {
    return kind == Adverts::Kind::Interstitial ? "Interstitial" : "RewardedVideo";
}

// The events that the game gets for each kind of advert.
struct Events {
    // notLoaded is for a request to show an advert when none is ready, failedToOpen for an advert
    // that was ready but that the kit couldn't open.
    const char *notLoaded, *clicked, *opened, *closed, *failedToOpen;
};
const Events& EventsOf(Adverts::Kind kind) {
    static constexpr Events Interstitial{"INTERSTITIAL_FAIL", "INTERSTITIAL_CLICK",
                                         "INTERSTITIAL_SUCCESS", "INTERSTITIAL_CLOSE",
                                         "INTERSTITIAL_SHOW_FAIL"};
    // For a video both failures give the same event, so subscribers can't tell them apart.
    // Interstitials have one for each.
    static constexpr Events Video{"VIDEO_AD_FAIL", "VIDEO_AD_CLICK", "VIDEO_AD_OPEN",
                                  "VIDEO_AD_CLOSE", "VIDEO_AD_FAIL"};
    return kind == Adverts::Kind::Interstitial ? Interstitial : Video;
}

} // namespace

void AdNetworkAdMobManager::Raise(const char* eventValue,
                                  const Qelm_AdNetworkCallbackParams& parameter) {
    OnCallBackFunction.Invoke(eventValue, Id, parameter);
}

void AdNetworkAdMobManager::Initialize(const Qelm_AdNetworkInitParams& parameters) {
    // The order matters, since UnitOf uses the kind as index: the interstitial's unit comes first,
    // then the video's. Both retry counters start afresh.
    _units = {Unit{parameters._id1}, Unit{parameters._id2}};
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    Adverts& kit = Adverts::Get();
    // Consent is given before the start, so that it is known by the time the mediators are
    // started.
    kit.SetConsent("IronSource", "do_not_sell", settings.adDoNotSell);
    kit.SetConsent("IronSource", "consent", settings.adConsent);
    kit.SetConsent("AppLovin", "consent", settings.adConsent);
    kit.SetConsent("Engine", "gdpr.consent", settings.adConsent);
    kit.SetConsent("Engine", "privacy.consent", settings.adConsent);
    kit.Happened += {this, &AdNetworkAdMobManager::OnHappened};
    kit.Earned += {this, &AdNetworkAdMobManager::OnEarned};
    kit.Start({this, &AdNetworkAdMobManager::Started});
}

void AdNetworkAdMobManager::Started(const Result<std::vector<Adverts::Mediator>>& result) {
    // After a failed start _isReady stays false: Load does nothing, and Show answers with the
    // notLoaded event.
    if (!result.isOk()) return;
    TraceAdvert("AdMob Initialized");
    // A mediator that isn't ready is only reported; loading goes ahead without it.
    for (const Adverts::Mediator& each : result.value) {
        TraceAdvert("AdMob Adapter:" + each.name +
                    (each.isReady ? " ready." : " not ready. " + each.description));
        Qelm_AnalyticsManager::Instance().CustomEvent(
            (each.isReady ? "custom_mediation_initialized_succeed_"
                          : "custom_mediation_initialized_failed_") +
            each.name);
    }
    // Must come before the two loads, which return at once while it is false.
    _isReady = true;
    Load(Kind::Interstitial);
    Load(Kind::RewardedVideo);
}

// --- Loading ---

void AdNetworkAdMobManager::Load(Kind kind) {
    if (!_isReady) return;
    TraceAdvert(std::string("Load AdMob ") + KindName(kind) + " Ad");
    const auto loaded = [this, kind](const Result<Done>& result) { Loaded(kind, result); };
    Adverts::Get().Load(kind, UnitOf(kind).id, {this, loaded});
}

void AdNetworkAdMobManager::Loaded(Kind kind, const Result<Done>& result) {
    TraceAdvert(std::string("Load AdMob ") + KindName(kind) +
                (result.isOk() ? " Succeed" : " Failed: " + result.error.message));
    if (!result.isOk()) {
        // Tries again after 30 seconds for as long as loading fails. These retries don't touch
        // counterOnFail, which counts failures to open only.
        engine::CallLater(*this, 30, {this, [this, kind] { Load(kind); }});
        return;
    }
    if (kind == Kind::Interstitial) return Raise("INTERSTITIAL_READY");
    Raise("VIDEO_AD_AVAILABILITY_CHANGED", {._availability = true});
}

bool AdNetworkAdMobManager::IsInterstitialReady(const Parameters&) const {
    return _isReady && Adverts::Get().CanShow(Kind::Interstitial);
}

bool AdNetworkAdMobManager::IsRewardedVideoReady(const Parameters&) const {
    return _isReady && Adverts::Get().CanShow(Kind::RewardedVideo);
}

// Tries again at once, but each fourth time after a pause.
void AdNetworkAdMobManager::LoadAfterFailure(Kind kind) {
    // The counter starts at 3, so three failures take it to 2, 1 and 0 and each waits 0.1 seconds.
    // The fourth takes it to -1, waits 2.1 seconds and sets it back to 3. A successful advert in
    // between doesn't reset it.
    int& counter = UnitOf(kind).counterOnFail;
    const bool mustWait = --counter < 0;
    if (mustWait) counter = Retries;
    engine::CallLater(*this, mustWait ? 2.1f : 0.1f, {this, [this, kind] { Load(kind); }});
}

// --- Showing ---

void AdNetworkAdMobManager::Show(Kind kind) {
    const bool canShow = _isReady && Adverts::Get().CanShow(kind);
    TraceAdvert(std::string("AdMob:Show") + KindName(kind) + (canShow ? " CALL" : " Failed"));
    if (!canShow) {
        // The failed request also starts a load, so that a later one may succeed. The event is
        // raised within this call, before the caller gets control back.
        Load(kind);
        return Raise(EventsOf(kind).notLoaded);
    }
    Adverts::Get().Show(kind);
    // The video is now used up, so its availability changes. The next one is loaded only when this
    // one has closed or failed to open.
    if (kind == Kind::RewardedVideo) Raise("VIDEO_AD_AVAILABILITY_CHANGED");
}

void AdNetworkAdMobManager::OnHappened(Kind kind, Happening happening) {
    // Banners share the kit's events but have no entry in _units, which holds two kinds.
    if (kind == Kind::Banner) return;
    TraceAdvert(std::string("AdMob ") + KindName(kind) + " ad" + Adverts::Describe(happening));
    const Events& events = EventsOf(kind);
    switch (happening) {
    // These two are traced but have no event for subscribers.
    case Happening::Paid:
    case Happening::Seen:
        return;
    case Happening::Clicked:
        return Raise(events.clicked);
    case Happening::Opened:
        return Raise(events.opened);
    case Happening::Closed:
        // The next interstitial is loaded before the event, which changes the scene.
        if (kind == Kind::Interstitial) Load(kind);
        // For a video the order is reversed: subscribers hear of the closing first, then the next
        // load starts.
        Raise(events.closed);
        if (kind == Kind::RewardedVideo) Load(kind);
        return;
    case Happening::FailedToOpen:
        Raise(events.failedToOpen);
        return LoadAfterFailure(kind);
    }
}

void AdNetworkAdMobManager::OnEarned(const Adverts::Reward& reward) {
    // The kit reports a reward apart from the closing of the video. The cast drops any fraction of
    // the amount: 2.9 would become 2.
    Raise("VIDEO_AD_SUCCESS",
          {._placement = reward.type, ._rewardAmount = static_cast<int>(reward.amount)});
}
