/*
 * Scales its object relative to the size it was created with, and passes presses of its button, if
 * any, to OnTap.
 */
#include "rooms/hud/UI_AbstractHolder.h"

#include "engine/ui/Button.h"

void UI_AbstractHolder::OnCreated() {
    _originalScale = object().localScale();
    if (auto* button = GetComponent<engine::Button>()) {
        button->Pressed += {this, &UI_AbstractHolder::OnTap};
    }
}

void UI_AbstractHolder::SetInteractable(bool interactable) {
    if (auto* button = GetComponent<engine::Button>()) button->SetInteractable(interactable);
}

void UI_AbstractHolder::ResetScale() {
    _scaling.Kill();
    object().SetLocalScale(_originalScale);
}

void UI_AbstractHolder::ScaleTo(float factor) {
    _scaling.Kill();
    // The factor applies to the original scale, so repeated calls don't add up.
    _scaling = engine::ScaleTo(object(), _originalScale * factor, SecondsToGrow);
    _scaling.SetEase(engine::Ease::OutBack);
}
