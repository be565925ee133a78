#pragma once

#include "engine/ui/TextEntry.h"

namespace engine {

// The device's keyboard with a text line of its own, for screens that have no text entry. It covers
// everything until the player is done. Its look is content/panels/DeviceKeyboard.xml.
//
// Reach it by `world.System<DeviceKeyboard>()`.
class DeviceKeyboard : public Trackable {
public:
    explicit DeviceKeyboard(World& world) : _world(world) {}

    void Open(std::string_view placeholder, int characterLimit);
    void Close();

    KeyboardStatus status() const; // the state of the keyboard that was opened last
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
