#include "engine/ui/Button.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"

#include <algorithm>

namespace engine {

ENGINE_COMPONENT(Button);

static constexpr float RiseSeconds = 0.12f;

void Button::Fields(FieldList& f) {
    f("interactable", _interactable)("disabledOpacity", _disabledOpacity);
}

void Button::SetInteractable(bool interactable) {
    Change(_interactable, interactable);
}

void Button::Click() {
    if (_interactable) Clicked.Invoke();
}

void Button::OnPress(const Pointer&) {
    if (!_interactable) return;
    _held = true;
    Change(_depth, 1.0f);
    Pressed.Invoke();
}

void Button::OnRelease(const Pointer&) {
    if (!_held) return;
    _held = false;
    Released.Invoke();
}

void Button::OnUpdate() {
    if (_held || _depth <= 0) return;
    Change(_depth, std::max(0.0f, _depth - world().deltaTime() / RiseSeconds));
}

void Button::OnDisabled() {
    _held = false;
    _depth = 0;
}

} // namespace engine
