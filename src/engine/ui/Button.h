#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/CanvasPart.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

// Makes an object a button: it answers to a press at once by a small movement and a darker tint of
// everything in it. Without interaction it stays where it is, looks faded, and swallows presses.
class Button : public CanvasPart, public PointerEvents {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.button = this; }

    Event<> Clicked;
    Event<> Pressed;
    Event<> Released; // also when the finger has left

    bool interactable() const { return _interactable; }
    void SetInteractable(bool interactable);

    // As if the player had tapped it, if it is interactable.
    void Click();

    // For the canvas: 0 at rest, 1 pressed.
    float depth() const { return _depth; }
    float opacity() const { return _interactable ? 1 : _disabledOpacity; }

    void OnPress(const Pointer&) override;
    void OnRelease(const Pointer&) override;
    void OnClick(const Pointer&) override { Click(); }

protected:
    void OnUpdate() override;
    void OnDisabled() override;

private:
    bool _interactable = true;
    float _disabledOpacity = 0.5f;
    bool _held = false;
    float _depth = 0;
};

} // namespace engine
