#pragma once

#include "engine/core/Tween.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"
#include "tutorials/TutorialMissionStepsId.h"
#include "tutorials/TutotialMissionGoId.h"

#include <optional>
#include <span>

// One run of a guide in one scene: from the first of its steps that is not done yet to the next
// such one, until none is left. Whoever undoes an earlier step is led through that again.
class TutorialMissionGoGenericGo : public engine::Trackable {
public:
    using Steps = std::span<const TutorialMissionStepsId>;
    using ResultCallback = engine::Callback<void(StepResult)>; // completed or failed

    TutorialMissionGoGenericGo(Steps steps, ResultCallback callback)
        : _steps(steps), _callback(std::move(callback)) {}

    void Go(); // with nothing left to do it reports at once

private:
    void RunStep();
    void OnStepReported(StepResult result);
    void OnStepComplete();

    Steps _steps;
    ResultCallback _callback;
    std::size_t _stepIndex = 0;
    // Null: what is due can't be done in this scene. The guide waits for the next one.
    std::unique_ptr<TutorialMissionGoAbstractStep> _currentStep;
    std::optional<StepResult> _result;                          // of the current step
    std::vector<TutorialMissionGoAbstractStep::Holding> _holds; // of steps that have ended
};
