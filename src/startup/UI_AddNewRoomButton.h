#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"

namespace engine {
class Button;
}
struct RoomInformation;

// Adds a room to the player's house, as long as the server allows another one.
class UI_AddNewRoomButton : public engine::Component, public IReceiveTrama {
public:
    engine::Event<const RoomInformation&> OnGoToNewRoom; // the room that has just been made

    void Fields(engine::FieldList& f) override;

    void Show();
    void Hide();

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;

private:
    void AskCanAddRoom();
    void OnAddNewRoomClick();
    void OnResultModalAddNewRoom(UI_MsgPanelManager::BUTTON_RESULT result);

    engine::Ref<engine::Button> _button;
    bool _isWaitingForRoom = false;
};
