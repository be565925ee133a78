#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "rooms/hud/UI_RoomButton.h"

class RoomSceneManager;

// Leads back to the hub. The device's back key does the same, unless an open screen handles it.
class UI_ButtonZaredoZaded : public UI_RoomButton, public IAndroidBackButton {
public:
    void Fields(engine::FieldList& f) override;
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnClick() override;

private:
    engine::Ref<RoomSceneManager> _roomSceneManager;
};
