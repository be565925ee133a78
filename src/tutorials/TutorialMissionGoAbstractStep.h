#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <memory>
#include <vector>

// How a step ends, and with it sometimes the guide. A retry begins again at the first step that is
// not done, as after a completed one.
NAMED_ENUM(StepResult, STEP_COMPLETED, STEP_RETRY, STEP_FAILED);

// One thing that a guide asks of the player. The step points at it, waits until the player has done
// it or something else, and reports.
//
// It may end at any time. What it has locked, lit or shown it says at that moment (Hold, AtEnd),
// and all of it is released with the step, however that ends. Its waits and subscriptions name the
// step (CallLater, Callback) and so end with it too.
class TutorialMissionGoAbstractStep : public engine::Trackable {
public:
    virtual ~TutorialMissionGoAbstractStep() { EndLife(); }

    virtual void Start() = 0; // it may report at once

    // For the guide. The first report counts, but a failure beats a retry; the step goes a moment
    // later, and leaves to the guide what is to last as long as that.
    using Holding = std::shared_ptr<const void>;
    engine::Callback<void(StepResult)> Reported;
    std::vector<Holding> ofGuide;

protected:
    void Complete() { Reported(StepResult::STEP_COMPLETED); }
    void Retry() { Reported(StepResult::STEP_RETRY); }
    void Fail() { Reported(StepResult::STEP_FAILED); }

    void Hold(Holding holding) { _holds.push_back(std::move(holding)); }
    void Hold(const std::vector<Holding>& holdings) {
        _holds.insert(_holds.end(), holdings.begin(), holdings.end());
    }
    template<class Undo>
    void AtEnd(Undo undo) {
        Hold(Later(std::move(undo)));
    }
    template<class Undo>
    void AtEndOfGuide(Undo undo) {
        ofGuide.push_back(Later(std::move(undo)));
    }

private:
    template<class Undo>
    Holding Later(Undo undo) {
        return {this, [undo = std::move(undo)](const void*) mutable { undo(); }};
    }

    std::vector<Holding> _holds;
};
