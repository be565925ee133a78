/*
 * Starts a ten-second timer, asks for an ad and leaves through GoToPlace when there is none, when
 * it fails or closes, or when the time is up.
 */
#include "business/InterstitialManager.h"

#include "business/AdNetworkManager.h"
#include "engine/core/World.h"

ENGINE_COMPONENT(InterstitialManager);

InterstitialManager::PLACE_TO_GO InterstitialManager::_placeToGo = PLACE_TO_GO::ZAREDO_ZADED;

void InterstitialManager::OnStarted() {
    constexpr float SecondsToOpen = 10;
    auto& ads = AdNetworkManager::Instance();
    _patience = engine::CallLater(*this, SecondsToOpen, {this, &InterstitialManager::GoToPlace});
    ads.OnAdNetworkResponse += {this, &InterstitialManager::AdNetworkResponse};
    if (!ads.ShowInterstitial()) GoToPlace();
}

void InterstitialManager::AdNetworkResponse(const std::string& event, const std::string&,
                                            const Qelm_AdNetworkCallbackParams&) {
    // The ad is open and may stay so for longer than ten seconds, so the timer must not change the
    // scene beneath it.
    if (event == "INTERSTITIAL_SUCCESS") return _patience.Kill();
    if (event == "INTERSTITIAL_CLOSE" || event == "INTERSTITIAL_SHOW_FAIL" ||
        event == "INTERSTITIAL_LOAD_FAIL") {
        GoToPlace();
    }
}

void InterstitialManager::GoToPlace() {
    // Stop listening: an ad that fails may also report that it was closed.
    AdNetworkManager::Instance().OnAdNetworkResponse -=
        {this, &InterstitialManager::AdNetworkResponse};
    // Without this the timer could load the scene a second time.
    _patience.Kill();
    world().LoadScene(_placeToGo == PLACE_TO_GO::ROOM ? "RoomScene" : "ZaredoZaded");
}
