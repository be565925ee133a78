#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

namespace engine {
class Button;
}

// Base of the buttons that lie over the room. Guided scenes can disable a button, hide it, or make
// it ask for attention (with a UI_EffectButton beside it).
class UI_RoomButton : public engine::Component {
public:
    void Activate() { SetInteractable(true); }
    void Deactivate() { SetInteractable(false); } // it stays in sight, faded
    bool IsIconActive() const;

    void Show() { object().SetActive(true); }
    void Hide() { object().SetActive(false); }

    void ActivateEffectButton();
    void DeactivateEffectButton();

protected:
    void OnStarted() override;
    virtual void OnClick() = 0;

private:
    void SetInteractable(bool interactable);
};
