#pragma once

#include "engine/core/Component.h"

#include <string>

// The scene between the hub and a room: shows an ad and goes on, or goes on at once when there is
// none.
class InterstitialManager : public engine::Component {
public:
    enum class PLACE_TO_GO { ZAREDO_ZADED, ROOM };

    // Say where to before loading the scene.
    static void SetPlaceToGo(PLACE_TO_GO placeToGo) { _placeToGo = placeToGo; }
    void GoToPlace();

protected:
    void OnStarted() override;

private:
    void AdNetworkResponse(const std::string& event);

    static PLACE_TO_GO _placeToGo;
};
