#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <memory>
#include <vector>

// How a step ends. A failure ends the guide, and so does the completion of its last step. Otherwise
// the guide goes on at its first step that isn't done.
NAMED_ENUM(StepResult, STEP_COMPLETED, STEP_RETRY, STEP_FAILED);

// One thing that a guide asks of the player. The step points at it, waits until the player has done
// it or something else, and reports.
//
// A step may end at any time. So it registers at once how to undo whatever it locks, highlights or
// shows (Hold, AtEnd): that happens when the step ends, for whatever reason. Its waits and
// subscriptions name the step as their target (CallLater, Callback), and so end with it too.
class TutorialMissionGoAbstractStep : public engine::Trackable {
public:
    virtual ~TutorialMissionGoAbstractStep() { EndLife(); }

    virtual void Start() = 0; // it may report before it returns

    // For the guide. Only the first report is used, except that a failure replaces a retry. The
    // step is destroyed a moment later; the guide then keeps `ofGuide` until its own end.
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
