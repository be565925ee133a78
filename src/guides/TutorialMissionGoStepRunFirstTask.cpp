#include "guides/TutorialMissionGoStepRunFirstTask.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/missions/UI_TutorialMissionsManager.h"
#include "guides/onboarding/UI_TaskOnboardingManager.h"
#include "tutorials/TutorialStatusId.h"

using Self = TutorialMissionGoStepRunFirstTask;

// The cards come in one after the other.
void Self::OnStart() {
    engine::CallLater(*this, 0.6f, {this, &Self::Point});
}

void Self::Point() {
    engine::Button* button = FindButton();
    if (!button) return;
    // A mission's button begins a guide of its own.
    if (_panel == UI_ElementType::TASK_ONBOARDING_PANEL)
        button->Clicked += {this, &Self::OnPressed};
    PointAt(button);
}

void Self::OnPressed() {
    Complete();
    UI_SystemManager::Instance().Close(_panel);
}

engine::Button* Self::FindButton() const {
    auto* panel = UI_SystemManager::Instance().GetElementByElementType(_panel);
    if (const auto* tasks = dynamic_cast<UI_TaskOnboardingManager*>(panel)) {
        const auto* card = tasks->GetCardByIndex(0);
        if (!card) return nullptr;
        const bool isToCollect = card->GetCollectButton()->object().activeSelf();
        return isToCollect ? card->GetCollectButton() : card->GetGoButton();
    }
    const auto* missions = dynamic_cast<UI_TutorialMissionsManager*>(panel);
    const auto mission = TutorialStatusId::FirstOpenTutorialMission();
    const auto* card =
        missions && mission ? missions->GetCardByIdItem(mission->objCat->idItem) : nullptr;
    return card ? card->GetButton() : nullptr;
}
