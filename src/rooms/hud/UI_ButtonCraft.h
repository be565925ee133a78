#pragma once

#include "rooms/hud/UI_RoomButton.h"

// Opens the workshop.
class UI_ButtonCraft : public UI_RoomButton {
protected:
    void OnClick() override;
};
