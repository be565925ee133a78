#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "guides/onboarding/UI_TaskOnboardingCardController.h"

// The tasks of the onboarding so far: the current one first, below it what is done. During steps
// without a task the list is empty.
class UI_TaskOnboardingManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_TaskOnboardingCardController> {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TASK_ONBOARDING_PANEL; }
    void Open() override;
    void Close() override;
    bool ForceClose() const override { return true; }

protected:
    void OnStarted() override;

    std::vector<OnboardingTaskCardData> GetListElements() override;
    Pool& cardPool() override { return *_taskCardPool; }

private:
    engine::Ref<UI_TaskOnboardingCardPool> _taskCardPool;
    engine::Ref<engine::Button> _btnClose;
};
