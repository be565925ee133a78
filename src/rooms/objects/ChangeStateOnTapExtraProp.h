#pragma once

#include "rooms/objects/AbstractExtraProp.h"

// Moves doors, fountains and disco balls from state to state. For each state their animator has two
// triggers, such as "state_1" (at rest) and "state_1_anim" (on its way there).
class ChangeStateOnTapExtraProp : public AbstractExtraProp {
protected:
    bool IsReady() const override;
    void Show(int state, Entry entry) override;
};
