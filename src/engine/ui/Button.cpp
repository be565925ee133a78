/*
 * Turns pointer events into Pressed, Released and Clicked, and keeps a depth that jumps to 1 on a
 * press and sinks back to 0 once no click can follow; the canvas reads the movement and tint that
 * `look` derives from it.
 */
#include "engine/ui/Button.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/ui/Interface.h"

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(Button);

static constexpr float RiseSeconds = 0.12f;

void Button::Fields(FieldList& f) {
    f("interactable", _interactable)("disabledOpacity", _disabledOpacity)("sound", _sound);
}

void Button::SetInteractable(bool interactable) {
    Change(_interactable, interactable);
}

Button::Look Button::look() const {
    return {.scale = 1 - 0.05f * _depth,
            .down = 2 * _depth,
            .light = 1 - 0.12f * _depth,
            .opacity = _interactable ? 1 : _disabledOpacity};
}

void Button::Click() {
    if (_interactable) Clicked.Invoke();
}

void Button::OnPress(const Pointer&) {
    if (!_interactable) return;
    _held = _down = true;
    Change(_depth, 1.0f);
    if (!_sound.empty()) world().System<Interface>().SoundWanted.Invoke(_sound);
    Pressed.Invoke();
}

void Button::OnRelease(const Pointer&) {
    if (!_held) return;
    _held = _down = false;
    Released.Invoke();
}

// At 60 frames a second a frame takes off 0.0167 / 0.12, about 0.14, so the eighth frame reaches
// 0.
void Button::OnUpdate() {
    if (_down || _depth <= 0) return;
    Change(_depth, std::max(0.0f, _depth - world().deltaTime() / RiseSeconds));
}

void Button::OnDisabled() {
    _held = _down = false;
    _depth = 0;
}

} // namespace engine
