/*
 * Opens the device's keyboard, then polls its status each frame until it is no longer visible, and
 * reports how it ended. _isOpen marks an opening whose end is still awaited, so frames without one
 * do nothing. A status other than Done or Canceled ends the wait silently.
 */
#include "Scripts/Qelm_Framework/EnterTextKeyboard.h"

#include "engine/core/World.h"
#include "engine/ui/DeviceKeyboard.h"

ENGINE_COMPONENT(EnterTextKeyboard);

using engine::KeyboardStatus;

void EnterTextKeyboard::OpenKeyboard(std::string_view textPlaceholder, int characterLimit) {
    world().System<engine::DeviceKeyboard>().Open(textPlaceholder, characterLimit);
    _isOpen = true;
}

void EnterTextKeyboard::OnUpdate() {
    if (!_isOpen) return;
    const auto& keyboard = world().System<engine::DeviceKeyboard>();
    const KeyboardStatus status = keyboard.status();
    if (status == KeyboardStatus::Visible) return;
    _isOpen = false; // before the callbacks, which may open it again
    if (status == KeyboardStatus::Done) {
        OnKeyboardResult.Invoke(KEYBOARD_RESULT::SENT, std::string(keyboard.text()));
    } else if (status == KeyboardStatus::Canceled) {
        OnKeyboardResult.Invoke(KEYBOARD_RESULT::CANCELED, {});
    }
}
