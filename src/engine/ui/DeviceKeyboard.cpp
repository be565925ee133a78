/*
 * Opens a panel with a text line and copies the line's text and state, so that both outlive the
 * panel. Open() subscribes its handlers before typing begins, so that they miss no change; any
 * state but Visible then destroys the panel.
 */
#include "engine/ui/DeviceKeyboard.h"

#include "engine/core/World.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"

namespace engine {

void DeviceKeyboard::Open(std::string_view placeholder, int characterLimit) {
    // Comes before the resets, since the old line's handlers can still write the status.
    Close();
    _text.clear();
    _status = KeyboardStatus::Visible;
    _panel = &Instantiate(_world, "panels/DeviceKeyboard.xml");
    _line = _panel->GetComponentBelow<TextEntry>();
    _line->SetPlaceholder(placeholder);
    _line->SetLimit(characterLimit);
    _line->ValueChanged += {this, &DeviceKeyboard::OnValueChanged};
    _line->KeyboardChanged += {this, &DeviceKeyboard::OnKeyboardChanged};
    _panel->GetComponentBelow<Button>()->Clicked += {this, &DeviceKeyboard::OnDone};
    _line->BeginTyping();
}

void DeviceKeyboard::Close() {
    if (_line) _line->EndTyping();
}

KeyboardStatus DeviceKeyboard::status() const {
    // The panel is destroyed with the scene that it was opened in.
    const bool lost = _status == KeyboardStatus::Visible && !_panel;
    return lost ? KeyboardStatus::LostFocus : _status;
}

void DeviceKeyboard::OnValueChanged() {
    _text = _line->text();
}

void DeviceKeyboard::OnDone() {
    // The panel is not destroyed here, but in OnKeyboardChanged() once the line reports its new
    // state.
    _line->EndTyping(KeyboardStatus::Done);
}

void DeviceKeyboard::OnKeyboardChanged(KeyboardStatus status) {
    _status = status;
    if (status != KeyboardStatus::Visible) _panel->Destroy();
}

} // namespace engine
