#pragma once

#include "data/players/OnboardingStatus.h"
#include "engine/core/Callback.h"

// The step of the context tutorial that the player is on in this room. Whoever leads him through it
// sets it and tells when he has done one; what must not come in between waits for that.
struct ContextStep {
    inline static ContextTutorialId running = ContextTutorialId::NONE;
    inline static engine::Event<ContextTutorialId> OnComplete; // the step that was done
};
