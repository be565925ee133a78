#pragma once

#include "engine/ui/TextEntry.h"

namespace engine {

// The device's keyboard with a line of its own, for screens that have no text entry: it lies over
// everything until the player is done. Its look is content/panels/DeviceKeyboard.xml.
//
// Reach it by `world.System<DeviceKeyboard>()`.
class DeviceKeyboard : public Trackable {
public:
    explicit DeviceKeyboard(World& world) : _world(world) {}

    void Open(std::string_view placeholder, int characterLimit);
    void Close();

    KeyboardStatus status() const; // of the last that was opened
    const std::string& text() const { return _text; }

private:
    void OnValueChanged();
    void OnDone();
    void OnKeyboardChanged(KeyboardStatus status);

    World& _world;
    Ref<SceneObject> _panel;
    Ref<TextEntry> _line;
    KeyboardStatus _status = KeyboardStatus::LostFocus;
    std::string _text;
};

} // namespace engine
