/*
 * Gives the room's buttons their common wiring to a click, an interactable state and an effect.
 * The button and effect components are looked up at each use, and where one is absent the call
 * does nothing.
 */
#include "rooms/hud/UI_RoomButton.h"

#include "Scripts/Qelm_Framework/UI_EffectButton.h"
#include "engine/ui/Button.h"

void UI_RoomButton::OnStarted() {
    DeactivateEffectButton();
    if (auto* button = GetComponent<engine::Button>()) {
        // A derived class that overrides OnStarted must call this one, or its OnClick is never
        // connected.
        button->Clicked += {this, &UI_RoomButton::OnClick};
    }
}

bool UI_RoomButton::IsIconActive() const {
    const auto* button = GetComponent<engine::Button>();
    // Without a button component the icon counts as inactive.
    return button && button->interactable();
}

void UI_RoomButton::SetInteractable(bool interactable) {
    if (auto* button = GetComponent<engine::Button>()) button->SetInteractable(interactable);
}

void UI_RoomButton::ActivateEffectButton() {
    if (auto* effect = GetComponent<UI_EffectButton>()) effect->Activate();
}
void UI_RoomButton::DeactivateEffectButton() {
    if (auto* effect = GetComponent<UI_EffectButton>()) effect->Deactivate();
}
