#pragma once

#include "rooms/objects/AbstractExtraProp.h"

// Switches the material of one part, for lamps, screens and candles.
class ChangeShaderStateOnTapExtraProp : public AbstractExtraProp {
protected:
    void Show(int state, Entry entry) override;
    void OnPartDressed(engine::SceneObject& part) override; // shows the state again after painting
};
