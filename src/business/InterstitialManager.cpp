#include "business/InterstitialManager.h"

#include "business/AdNetworkManager.h"
#include "engine/core/World.h"

ENGINE_COMPONENT(InterstitialManager);

InterstitialManager::PLACE_TO_GO InterstitialManager::_placeToGo = PLACE_TO_GO::ZAREDO_ZADED;

void InterstitialManager::OnStarted() {
    auto& ads = AdNetworkManager::Instance();
    ads.OnAdNetworkResponse += {this, &InterstitialManager::AdNetworkResponse};
    if (!ads.ShowInterstitial()) GoToPlace();
}

void InterstitialManager::AdNetworkResponse(const std::string& event) {
    if (event != "INTERSTITIAL_CLOSE" && event != "INTERSTITIAL_SHOW_FAIL" &&
        event != "INTERSTITIAL_LOAD_FAIL") {
        return;
    }
    GoToPlace();
}

void InterstitialManager::GoToPlace() {
    // An ad that fails may also tell that it was closed.
    AdNetworkManager::Instance().OnAdNetworkResponse -=
        {this, &InterstitialManager::AdNetworkResponse};
    world().LoadScene(_placeToGo == PLACE_TO_GO::ROOM ? "RoomScene" : "ZaredoZaded");
}
