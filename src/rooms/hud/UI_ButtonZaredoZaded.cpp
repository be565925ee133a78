/*
 * Sends a tap and the device's back key through the same OnClick, which does nothing when no room
 * manager is set.
 */
#include "rooms/hud/UI_ButtonZaredoZaded.h"

#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "rooms/scene/RoomSceneManager.h"

ENGINE_COMPONENT(UI_ButtonZaredoZaded);

void UI_ButtonZaredoZaded::Fields(engine::FieldList& f) {
    f.Optional("_roomSceneManager", _roomSceneManager);
}

void UI_ButtonZaredoZaded::OnStarted() {
    UI_RoomButton::OnStarted();
    using BackKey = Qelm_AndroidBackButtonManager;
    BackKey::Instance().Suscribe(this, BackKey::LAYER_4);
}

void UI_ButtonZaredoZaded::OnClick() {
    if (_roomSceneManager) _roomSceneManager->TryGoToZaredoZaded();
}

bool UI_ButtonZaredoZaded::OnAndroidBackButtonPressed() {
    // The back key does no more than a tap could: with the button missing or not interactable, the
    // press is reported as unhandled.
    if (!IsIconActive()) return false;
    OnClick();
    return true;
}
