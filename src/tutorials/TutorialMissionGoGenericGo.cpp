#include "tutorials/TutorialMissionGoGenericGo.h"

#include "tutorials/UI_GenericServices.h"

#include <algorithm>
#include <iterator>

void TutorialMissionGoGenericGo::Go() {
    const UI_GenericServices* services = UI_GenericServices::Current();
    _stepIndex = 0;
    while (_stepIndex < _steps.size() && services && services->IsDone(_steps[_stepIndex])) {
        ++_stepIndex;
    }
    if (_stepIndex < _steps.size()) return RunStep();
    _callback(StepResult::STEP_COMPLETED);
}

void TutorialMissionGoGenericGo::RunStep() {
    _result.reset();
    UI_GenericServices* services = UI_GenericServices::Current();
    _currentStep = services ? services->MakeStep(_steps[_stepIndex]) : nullptr;
    if (!_currentStep) return;
    _currentStep->Reported = {this, &TutorialMissionGoGenericGo::OnStepReported};
    _currentStep->Start();
}

// Ends the step a moment later, since its code is still running. A failure replaces a retry: when
// the player opens another panel, the step's own panel closes first, which alone would be a retry.
void TutorialMissionGoGenericGo::OnStepReported(StepResult result) {
    if (_result == StepResult::STEP_RETRY && result == StepResult::STEP_FAILED) _result = result;
    if (_result) return;
    _result = result;
    engine::CallLater(*this, 0, {this, &TutorialMissionGoGenericGo::OnStepComplete});
}

void TutorialMissionGoGenericGo::OnStepComplete() {
    const StepResult result = *_result;
    std::ranges::move(_currentStep->ofGuide, std::back_inserter(_holds));
    _currentStep.reset();
    const bool wasLast = _stepIndex + 1 == _steps.size();
    if (result == StepResult::STEP_FAILED || (result == StepResult::STEP_COMPLETED && wasLast))
        return _callback(result);
    Go();
}
