#pragma once

#include "engine/core/Component.h"
#include "guides/context/AbstractContextTutorialStep.h"

// Leads newcomers from one thing to the next, in whatever room they are. After each step's prize
// comes the step that the server names; after the last, the missions or the daily tasks.
class ContextTutorialManager final : public engine::Component {
protected:
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void OnCurrenRoomReady();
    void CreateContextTutorialStep(ContextTutorialId id);
    void OnStepComplete();
    void SwitchToTutorialMissions();
    void SayThatAllIsLearnt();

    std::unique_ptr<AbstractContextTutorialStep> _step;
};
