#pragma once

#include "data/players/OnboardingStatus.h"
#include "engine/core/Callback.h"

// The step of the context tutorial that the player is on in this room. The tutorial sets it, and
// raises OnComplete after the prize; whatever must not interrupt the step waits for that.
struct ContextStep {
    inline static ContextTutorialId running = ContextTutorialId::NONE;
    inline static engine::Event<ContextTutorialId> OnComplete; // the step that was done
};
