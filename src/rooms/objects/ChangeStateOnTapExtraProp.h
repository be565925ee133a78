#pragma once

#include "rooms/objects/AbstractExtraProp.h"

// Moves from state to state: doors, fountains, disco balls. Its controller has the triggers
// "state_1" (as it stands) and "state_1_anim" (on its way there) for each state.
class ChangeStateOnTapExtraProp : public AbstractExtraProp {
protected:
    bool IsReady() const override;
    void Show(int state, Entry entry) override;
};
