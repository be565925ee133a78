#pragma once

#include "startup/UI_AbstractZaredoZadedScreen.h"

#include <cstdint>
#include <vector>

class Qelm_AbstractIncomingTrama;

// The router of the hub's scene: keeps exactly one of its screens open, chooses the first one, and
// leaves for the rooms. It must start last in its scene, since it opens a screen at once.
class NewZaredoZadedManager : public engine::Component, public IAuthFlowCallBack {
public:
    // What the next load of the scene begins with. After a ban that is always CONNECTION_LOST.
    enum class STATE_AUTH_FLOW { FIRST_TIME, DEFAULT_SCREEN, LINK_PROVIDER, CONNECTION_LOST };
    static void SetStateAuthFlow(STATE_AUTH_FLOW state) { stateAuthFlow = state; }

    void Fields(engine::FieldList& f) override { f("_listScreens", _listScreens); }

    void GoScreen(ZaredoZadedScreenType screenType) override;
    void GoErrorScreen(const EventPhaseResult& eventPhaseResult) override;
    void GoToRoomForest() override;
    void GoToRoomPark() override;
    void GoToRoomDisco() override;
    void GoToRoomMyEnterHome() override;
    void GoToRoom(const RoomInformation& roomInformation) override;

    UI_AbstractZaredoZadedScreen* GetScreen(ZaredoZadedScreenType screenType) const;
    UI_AbstractZaredoZadedScreen* currentScreen() const { return _currentScreen; }

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    void DecideWhereToGo();
    void SignInAnew();
    bool IsHubIdle() const;
    void GoLostConnection(ErrorID error);
    void ConnectionLost(const Qelm_AbstractIncomingTrama&);
    void ChangeScene();

    static STATE_AUTH_FLOW stateAuthFlow;

    std::vector<engine::Ref<UI_AbstractZaredoZadedScreen>> _listScreens;
    engine::Ref<UI_AbstractZaredoZadedScreen> _currentScreen;
    std::int64_t _hubDay = 0; // the day when this scene's hub was opened; 0: not yet
};
