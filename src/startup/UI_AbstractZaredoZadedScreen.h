#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "business/EventPhaseResult.h"

#include <string_view>

struct RoomInformation;

NAMED_ENUM(ZaredoZadedScreenType, INITIALIZE, LOGIN, ZAREDO_ZADED, LINK_PROVIDER, REGISTER,
           CREATE_SKIN, CONNECTION_LOST, UPDATE_GAME);

// What the screens between launch and the first room ask of the router. They never open each other.
class IAuthFlowCallBack {
public:
    virtual ~IAuthFlowCallBack() = default;
    virtual void GoScreen(ZaredoZadedScreenType screenType) = 0;
    virtual void GoErrorScreen(const EventPhaseResult& eventPhaseResult) = 0;
    virtual void GoToRoomForest() = 0;
    virtual void GoToRoomPark() = 0;
    virtual void GoToRoomDisco() = 0;
    virtual void GoToRoomMyEnterHome() = 0;
    virtual void GoToRoom(const RoomInformation& roomInformation) = 0;
};

// One of the full screens of the hub's scene, of which exactly one is open.
class UI_AbstractZaredoZadedScreen : public Qelm_UI_AbstractElement {
public:
    virtual ZaredoZadedScreenType screenType() const = 0;

    // Whether a lost connection opens the screen that says so. False while a start-up phase runs,
    // since the phase itself reports the loss.
    virtual bool CanManageLostConnection() const { return false; }

    // Set by the router, which lives as long as its screens.
    IAuthFlowCallBack* authFlowCallBack = nullptr;

protected:
    void GoScreen(ZaredoZadedScreenType screenType) const {
        authFlowCallBack->GoScreen(screenType);
    }
    void GoErrorScreen(const EventPhaseResult& eventPhaseResult) const {
        authFlowCallBack->GoErrorScreen(eventPhaseResult);
    }

    static void ShowLoader(std::string_view textKey = {});
    static void HideLoader();
};
