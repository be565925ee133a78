#pragma once

#include "Scripts/Qelm_Framework/IAdNetwork.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"

#include <string>

// The scene between the hub and a room: shows an ad and goes on, or goes on at once when there is
// none.
class InterstitialManager : public engine::Component {
public:
    enum class PLACE_TO_GO { ZAREDO_ZADED, ROOM };

    // Call it before loading the scene.
    static void SetPlaceToGo(PLACE_TO_GO placeToGo) { _placeToGo = placeToGo; }
    void GoToPlace();

protected:
    void OnStarted() override;

private:
    void AdNetworkResponse(const std::string& event, const std::string& idNetwork,
                           const Qelm_AdNetworkCallbackParams& parameter);

    static PLACE_TO_GO _placeToGo;
    engine::Tween _patience; // leaves this scene if the ad doesn't open
};
