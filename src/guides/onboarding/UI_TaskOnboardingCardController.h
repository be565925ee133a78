/*
 * Describes a task card of the onboarding: its data, the card that shows them and the pool that
 * supplies such cards. The state in the data decides which button or image is visible.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"

#include <string>

class Load2DObject;

namespace engine {
class Label;
} // namespace engine

struct OnboardingTaskCardData {
    // GO shows the button that leads to the task, COLLECT the one for its prize, COMPLETE only the
    // image.
    enum class ONBOARDING_TASK_STATE { GO, COMPLETE, COLLECT };
    ONBOARDING_TASK_STATE onboardingTaskState;
    // The text is shown as it is, so it has to be translated already; iconText is what
    // Load2DObject loads.
    std::string text, iconText;
};

// One of the three tasks of the onboarding. The guide listens to its buttons.
class UI_TaskOnboardingCardController
    : public Qelm_UI_AbstractCardController<OnboardingTaskCardData> {
public:
    void Fields(engine::FieldList& f) override;
    void SetUpCard(const OnboardingTaskCardData& data, CardCallback callback) override;

    engine::Button* GetGoButton() const { return _btnGo; }
    engine::Button* GetCollectButton() const { return _btnCollect; }

private:
    engine::Ref<engine::Button> _btnGo, _btnCollect;
    engine::Ref<engine::Label> _txtTaskToDo;
    engine::Ref<Load2DObject> _load2DObject;
    engine::Ref<engine::SceneObject> _imgTaskComplete;
};

struct UI_TaskOnboardingCardPool : Qelm_GenericObjectPool<UI_TaskOnboardingCardController> {
    UI_TaskOnboardingCardPool() : Qelm_GenericObjectPool(3) {}
};
