/*
 * Connects adverts with the rest of the game. StartNetwork waits for the remote configuration,
 * registers the network and subscribes to its events and to the server's answer. Before an
 * interstitial the remote rules decide whether one is due, with one counter for entering and one
 * for leaving rooms. A video silences the music, and its success event sends a claim to the
 * server. Since the answer can arrive while the video is still on the screen, its numbers are kept
 * until the video has gone.
 */
#include "business/AdNetworkManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AdNetworkManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "business/AdNetworkAdMobManager.h"
#include "business/EventConnectionState.h"
#include "business/FirebaseInitialize.h"
#include "business/GameSettings.h"
#include "business/IAP_Manager.h"
#include "business/RemoteConfigManager.h"
#include "business/Trace.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "engine/audio/Audio.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "protocol/store/Purchases.h"
#include "protocol/user/GivePrize.h"

ENGINE_COMPONENT(AdNetworkManager);

static constexpr const char* Network = AdNetworkAdMobManager::Id;

static Qelm_AnalyticsManager& Analytics() {
    return Qelm_AnalyticsManager::Instance();
}

// Leaves the player's own switch alone, since that is stored: if the program were killed during the
// advert, the next run would start without music.
static void SilenceMusic(bool isSilent) {
    // Music that the player has muted is left alone in both directions, so the end of an advert
    // can't turn it up.
    if (AudioManager::Instance().IsMusicMuted()) return;
    engine::World::Current().System<engine::Audio>().SetVolume(engine::MixerVolume::volumeMusic,
                                                               isSilent ? -80.0f : 0.0f);
}

// Looks every 0.1 seconds and has no time limit: as long as the configuration step hasn't
// succeeded, no network is added and no advert can be shown.
engine::Routine AdNetworkManager::StartNetwork() {
    const auto isConfigured = [] {
        const auto* step = EventConnectionState::GetEventState("ConnectRemoteConfig");
        // The step may not be known yet, in which case the pointer is null and the wait goes on.
        return step && step->eventState == EventState::SUCCEED;
    };
    while (!FirebaseInitialize::IsReady() || !isConfigured()) {
        co_await engine::Seconds(0.1f);
    }
    // Read only after the wait, when the remote values have arrived.
    _adNetworkRemoteConfig = RemoteConfigManager::Instance().GetAdNetworkConfig();
    const GameSettingsSO& settings = GameSettings::Instance().GameSettingsData();
    auto& networks = Qelm_AdNetworkManager::Instance();
    // The first id must be the interstitial's and the second the video's, since
    // AdNetworkAdMobManager stores them in that order.
    networks.AddInstance(std::make_unique<AdNetworkAdMobManager>(),
                         {._id1 = settings.adUnitInterstitial,
                          ._id2 = settings.adUnitRewardedVideo,
                          ._stateRewardedVideo = true});
    networks.AddCallBack({this, &AdNetworkManager::CallbackAdNetwork}, Network);
    // Brings the server's answer to ClaimReward's request to ReceiveTrama.
    Qelm_Multiuser::Instance().Suscribe(this, OutputAdvertisingComplete::Id);
}

// --- Between hub and room ---

// Logs the reason, since the rules can be changed remotely.
bool AdNetworkManager::IsInterstitialDue(const std::string& place, bool isActive, int& counter,
                                         int first, int interval) const {
    const auto answer = [&place](bool isDue, const std::string& why) {
        Trace(LOG_TYPE::ADVERTISING, "Interstitial " + place + " - " + why);
        return isDue;
    };
    const AdNetworkRemoteConfig& rules = _adNetworkRemoteConfig;
    const int run = Qelm_PersistentDataManager::GetSessionNumber();
    if (!isActive) return answer(false, "Flag Disabled");
    if (!Qelm_AdNetworkManager::Instance().IsInterstitialReady())
        return answer(false, "Interstitial not ready");
    if (run < rules.minSessionToShowInterstitial)
        return answer(false, "minor sessionNumber:" + std::to_string(run));
    if (!rules.canShowInterstitialsOnPayingUser &&
        Qelm_PersistentDataManager::GetBoolean(IAP_Manager::PayingUser))
        return answer(false, "Paying User");

    // Counts only the occasions that passed the tests above: a visit while no interstitial was
    // ready, for example, doesn't bring the next one closer.
    const std::string count = std::to_string(++counter);
    if (counter < first) return answer(false, "Minor First Counter:" + count);
    if (counter == first) return answer(true, "Equal First Counter:" + count);
    // With first 3 and interval 2, counts 1 and 2 are refused, 3 is due, then 5, 7 and so on. An
    // interval of -1 makes every count after the first due, and 0 none, which also avoids a
    // division by zero.
    const bool isDue = interval == -1 || (interval != 0 && (counter - first) % interval == 0);
    return answer(isDue,
                  (isDue ? "Interval First Counter:" : "Not Interval First Counter:") + count);
}

// Asking has an effect, since it may raise the counter, so it should be asked once for each entry
// into a room.
bool AdNetworkManager::CanShowInterstitialToUserEnterRoom() {
    const AdNetworkRemoteConfig& rules = _adNetworkRemoteConfig;
    return IsInterstitialDue(
        "Enter Room", rules.canShowInterstitialsEnterRoom, _counterInterstitialEnterRoom,
        rules.firstIndexToShowInterstitialEnterRoom, rules.intervalToShowInterstitialEnterRoom);
}

// Has its own counter, so leaving rooms doesn't bring the interstitial for entering closer. It too
// may count with each call.
bool AdNetworkManager::CanShowInterstitialToUserExitRoom() {
    const AdNetworkRemoteConfig& rules = _adNetworkRemoteConfig;
    return IsInterstitialDue(
        "Exit Room", rules.canShowInterstitialsExitRoom, _counterInterstitialExitRoom,
        rules.firstIndexToShowInterstitialExitRoom, rules.intervalToShowInterstitialExitRoom);
}

// Tests only readiness, not the rules, which the caller asks about beforehand. False means that
// nothing was shown and no event will follow, so the caller must not wait for a closing.
bool AdNetworkManager::ShowInterstitial() {
    auto& networks = Qelm_AdNetworkManager::Instance();
    if (!networks.IsInterstitialReady()) return false;
    Analytics().EventInterstitialShow(Network, "");
    networks.ShowInterstitial();
    return true;
}

// --- Videos ---

void AdNetworkManager::ShowVideoReward(const std::string& placement) {
    auto& networks = Qelm_AdNetworkManager::Instance();
    if (!networks.IsRewardedVideoReady()) return;
    Analytics().EventRewardedVideoShow(Network, placement);
    Analytics().CustomEvent("custom_rewardedVideo_start_" + placement);
    // Flag, placement and silence are set before the call, because the network can raise
    // VIDEO_AD_FAIL from within it. VideoHasGone runs only if the flag is set, and it is what
    // brings the music back.
    _videoAdShowing = true;
    _placementId = placement;
    SilenceMusic(true);
    networks.ShowRewardedVideo({{"PLACEMENT", placement}});
}

std::string AdNetworkManager::TextOfVideoButton() {
    return Qelm_Format(Qelm_Language::GetTextByKey("label.watch.videoAd"),
                       {std::to_string(GameData::configWithClient().videoAdRefillEnergy)});
}

void AdNetworkManager::CallbackAdNetwork(const std::string& eventValue,
                                         const std::string& idNetwork,
                                         const Qelm_AdNetworkCallbackParams& parameter) {
    Trace(LOG_TYPE::ADVERTISING, "AdNetworkManager:CallbackAdNetwork eventValue:" + eventValue +
                                     " idNetwork:" + idNetwork);
    // Subscribers hear of the event first, so when a video closes they still run before its flag
    // is cleared and the music returns.
    OnAdNetworkResponse.Invoke(eventValue, idNetwork, parameter);
    if (eventValue == "VIDEO_AD_OPEN") {
        Analytics().EventRewardedVideoStart(idNetwork, _placementId);
    } else if (eventValue == "VIDEO_AD_SUCCESS") {
        Analytics().EventRewardedVideoSucceed(idNetwork, _placementId);
        // Runs as a routine, since the claim may have to wait for a connection while the video
        // goes on to close.
        StartRoutine(ClaimReward(_placementId));
    } else if (eventValue == "VIDEO_AD_CLICK") {
        Analytics().EventRewardedVideoClicked(idNetwork, _placementId);
    } else if (eventValue == "VIDEO_AD_CLOSE" || eventValue == "VIDEO_AD_FAIL") {
        if (_videoAdShowing) VideoHasGone(); // a failed video never reports that it was closed
    } else if (eventValue == "VIDEO_AD_AVAILABILITY_CHANGED") {
        Analytics().CustomEvent(parameter._availability ? "custom_rewardedVideo_ad_available"
                                                        : "custom_rewardedVideo_ad_unavailable");
    } else if (eventValue == "INTERSTITIAL_SUCCESS") {
        Analytics().EventInterstitialSucceed(idNetwork, _placementId);
        SilenceMusic(true);
    } else if (eventValue == "INTERSTITIAL_CLOSE") {
        SilenceMusic(false);
    } else if (eventValue == "INTERSTITIAL_CLICK") {
        Analytics().EventInterstitialClicked(idNetwork, _placementId);
    }
}

// If the connection was lost during the video, the reward comes after the next sign-in.
engine::Routine AdNetworkManager::ClaimReward(std::string placement) {
    // The placement is taken by value, so it survives the wait even if another video has changed
    // _placementId meanwhile. Both conditions are needed: a connection alone doesn't mean that the
    // player is signed in.
    co_await engine::Until([] {
        return GameData::userStatus() == "active" &&
               Qelm_Multiuser::Instance().GetConnectionState() == Qelm_ConnectionState::CONNECTED;
    });
    Qelm_Multiuser::Instance().Send(OutputAdvertisingComplete({placement}));
}

void AdNetworkManager::VideoHasGone() {
    // Cleared first, so that a second closing or failure event does nothing and an answer that
    // arrives from now on is shown at once.
    _videoAdShowing = false;
    SilenceMusic(false);
    // Takes the kept numbers out and leaves the list empty, so that the next video can't show them
    // again. If no answer has come yet, the list passed on is empty.
    const auto show = [numbers = std::exchange(_listUserStatisticInformation, {})] {
        ShowNumbers(numbers);
    };
    engine::CallLater(*this, 0.7f, {this, show});
}

void AdNetworkManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* reward = trama.As<IncomingAdvertisingComplete>();
    // Other messages and refused claims are ignored, so a refused claim shows no numbers.
    if (!reward || trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    const auto& numbers = reward->listUserStatisticInformation;
    // The answer can overtake the closing of the video: numbers that arrive during it wait for
    // VideoHasGone, later ones are shown directly.
    if (!_videoAdShowing) return ShowNumbers(numbers);
    _listUserStatisticInformation = numbers;
}
