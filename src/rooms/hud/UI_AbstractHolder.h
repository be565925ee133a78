#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/core/Tween.h"

// Base of the counters in the room's corner. A tap opens the screen that belongs to the counter,
// such as the bank for coins.
class UI_AbstractHolder : public engine::Component {
public:
    void Show() { object().SetActive(true); }
    void Hide() { object().SetActive(false); }

    void Activate() { SetInteractable(true); }
    void Desactivate() { SetInteractable(false); } // it stays in sight, faded

protected:
    void OnCreated() override;
    void OnEnabled() override { ShowCurrent(); }
    void OnDisabled() override { ResetScale(); }

    virtual void ShowCurrent() = 0; // shows what the player has, without a celebration
    virtual void OnTap() = 0;

    // The counter is enlarged while its number runs up.
    static constexpr float SecondsToGrow = 0.5f;
    void Grow() { ScaleTo(1.3f); }
    void Shrink() { ScaleTo(1); }
    void ResetScale();

private:
    void SetInteractable(bool interactable);
    void ScaleTo(float factor);

    engine::Vec3 _originalScale{1};
    engine::Tween _scaling;
};
