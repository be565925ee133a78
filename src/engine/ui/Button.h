#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/CanvasPart.h"
#include "engine/ui/PointerEvents.h"

#include <string>

namespace engine {

// Makes an object a button: it answers to a press at once by a small movement and a darker tint of
// everything in it, and by its sound, if it has one: <Button sound="MENU_CLICK"/>. While it isn't
// interactable it doesn't move, looks faded, and swallows presses.
class Button : public CanvasPart, public PointerEvents {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.button = this; }

    Event<> Clicked;
    Event<> Pressed;
    Event<> Released; // even if the finger has left the button, but not if its touch was cancelled

    bool interactable() const { return _interactable; }
    void SetInteractable(bool interactable);

    // Raises Clicked if the button is interactable.
    void Click();

    // For the canvas: how everything in the button is moved and tinted just now.
    struct Look {
        float scale = 1; // about the middle
        float down = 0;  // canvas units
        float light = 1;
        float opacity = 1;
    };
    Look look() const;

    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnCancel(const Pointer&) override { _held = _down = false; }
    void OnClick(const Pointer&) override { Click(); }
    void OnClickLost(const Pointer&) override { _down = false; }

protected:
    void OnUpdate() override;
    void OnDisabled() override;

private:
    bool _interactable = true;
    float _disabledOpacity = 0.5f;
    std::string _sound;
    bool _held = false;
    bool _down = false; // held, and a click may follow
    float _depth = 0;   // 0 at rest, 1 pressed
};

} // namespace engine
