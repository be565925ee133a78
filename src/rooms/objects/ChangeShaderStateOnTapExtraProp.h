#pragma once

#include "rooms/objects/AbstractExtraProp.h"

// Switches the material of one part: lamps, screens, candles.
class ChangeShaderStateOnTapExtraProp : public AbstractExtraProp {
protected:
    void Show(int state, Entry entry) override;
    void OnPartDressed(engine::SceneObject& part) override; // paint knows nothing of states
};
