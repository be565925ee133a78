#pragma once

#include "engine/core/Tween.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"
#include "tutorials/TutorialMissionStepsId.h"
#include "tutorials/TutotialMissionGoId.h"

#include <optional>
#include <span>

// Runs a guide in one scene: always the first of its steps that is not done yet, until none is
// left. If the player undoes an earlier step, he is led through it again.
class TutorialMissionGoGenericGo : public engine::Trackable {
public:
    using Steps = std::span<const TutorialMissionStepsId>;
    using ResultCallback = engine::Callback<void(StepResult)>; // completed or failed

    TutorialMissionGoGenericGo(Steps steps, ResultCallback callback)
        : _steps(steps), _callback(std::move(callback)) {}

    void Go(); // reports at once if no step is left

private:
    void RunStep();
    void OnStepReported(StepResult result);
    void OnStepComplete();

    Steps _steps;
    ResultCallback _callback;
    std::size_t _stepIndex = 0;
    // Null: the next step can't be done in this scene. The guide waits for another scene.
    std::unique_ptr<TutorialMissionGoAbstractStep> _currentStep;
    std::optional<StepResult> _result;                          // what the current step reported
    std::vector<TutorialMissionGoAbstractStep::Holding> _holds; // kept until the guide ends
};
