#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"

#include <string>
#include <string_view>

// Lets the player type a line on the device's keyboard, where a screen has no field for it.
class EnterTextKeyboard : public engine::Component {
public:
    // EMPTY and DENY are never reported.
    enum class KEYBOARD_RESULT { SENT, EMPTY, DENY, CANCELED };

    // Raised once for each opening: with SENT and the text, or with CANCELED. Not raised when a tap
    // elsewhere closes the keyboard.
    engine::Event<KEYBOARD_RESULT, const std::string&> OnKeyboardResult;

    void OpenKeyboard(std::string_view textPlaceholder, int characterLimit);

protected:
    void OnUpdate() override;

private:
    bool _isOpen = false;
};
