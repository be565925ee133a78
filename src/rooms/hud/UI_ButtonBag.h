#pragma once

#include "rooms/hud/UI_RoomButton.h"

class Qelm_UI_AbstractElement;

// Opens and closes the bag. Its picture always shows whether the bag is open.
class UI_ButtonBag : public UI_RoomButton {
public:
    void Fields(engine::FieldList& f) override;

    void UpdateStatus();
    void EnableTiltingEffect() { ActivateEffectButton(); }
    void DisableTiltingEffect() { DeactivateEffectButton(); }

protected:
    void OnStarted() override;
    void OnClick() override;

private:
    void OnPanelChanged(Qelm_UI_AbstractElement&) { UpdateStatus(); }

    engine::Ref<engine::SceneObject> _imgIconBagClose, _imgIconBagOpen, _imgIconBagEffect;
};
