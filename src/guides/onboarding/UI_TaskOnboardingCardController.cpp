/*
 * Fills one task card from its data. The base class gets the data and the callback first; then the
 * text, the icon and the parts that depend on the state are set.
 */
#include "guides/onboarding/UI_TaskOnboardingCardController.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(UI_TaskOnboardingCardController);
ENGINE_COMPONENT(UI_TaskOnboardingCardPool);

void UI_TaskOnboardingCardController::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_btnGo", _btnGo)("_btnCollect", _btnCollect)("_load2DObject", _load2DObject);
    f("_txtTaskToDo", _txtTaskToDo)("_imgTaskComplete", _imgTaskComplete);
}

void UI_TaskOnboardingCardController::SetUpCard(const OnboardingTaskCardData& data,
                                                CardCallback callback) {
    using enum OnboardingTaskCardData::ONBOARDING_TASK_STATE;
    Qelm_UI_AbstractCardController::SetUpCard(data, std::move(callback));
    _txtTaskToDo->SetText(data.text);
    _load2DObject->Load(data.iconText);
    // The three conditions exclude each other, so one part shows and two are hidden. All are set
    // on each call, so a card that is filled again keeps nothing of its former state.
    _btnGo->object().SetActive(data.onboardingTaskState == GO);
    _btnCollect->object().SetActive(data.onboardingTaskState == COLLECT);
    _imgTaskComplete->SetActive(data.onboardingTaskState == COMPLETE);
}
