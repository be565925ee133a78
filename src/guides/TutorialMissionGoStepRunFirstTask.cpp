#include "guides/TutorialMissionGoStepRunFirstTask.h"

#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/missions/UI_TutorialMissionsManager.h"
#include "guides/onboarding/UI_TaskOnboardingManager.h"
#include "tutorials/TutorialStatusId.h"

using StepRun = TutorialMissionGoStepRunFirstTask;

// Waits until the cards have come in, one after the other.
void StepRun::OnStart() {
    engine::CallLater(*this, 0.6f, {this, &StepRun::Point});
}

void StepRun::Point() {
    if (_panel == UI_ElementType::TUTORIAL_MISSIONS) {
        return PointAt([]() -> Way { return {{FindMission()}, {}}; });
    }
    auto* panel = UI_SystemManager::Instance().GetElementByElementType(_panel);
    const auto* card = static_cast<UI_TaskOnboardingManager*>(panel)->GetCardByIndex(0);
    if (!card) return;
    const bool isToCollect = card->GetCollectButton()->object().activeSelf();
    engine::Button* button = isToCollect ? card->GetCollectButton() : card->GetGoButton();
    button->Clicked += {this, &StepRun::OnPressed};
    PointAt(button);
}

void StepRun::OnPressed() {
    Complete();
    UI_SystemManager::Instance().Close(_panel);
}

// Finds the button of the mission, or the mission's tab if another tab is open. If the player has
// scrolled past the mission, the button of any mission in sight will do.
engine::SceneObject* StepRun::FindMission() {
    auto* panel =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::TUTORIAL_MISSIONS);
    const auto& missions = static_cast<UI_TutorialMissionsManager&>(*panel);
    const auto mission = TutorialStatusId::FirstOpenTutorialMission();
    if (!mission) return nullptr;
    const Qelm_TabManager& tabs = missions.GetTabManager();
    if (tabs.GetCurrentIndex() != mission->objCat->tag)
        return &tabs.GetTabByIndex(mission->objCat->tag)->object();
    for (const bool anyWillDo : {false, true}) {
        const auto* card = FindCard(missions, [&](const UI_TutorialMissionsController& each) {
            return each.GetButton() && (anyWillDo || each.itemData() == mission);
        });
        if (card)
            return &card->GetComponent<UI_TutorialMissionsController>()->GetButton()->object();
    }
    return nullptr;
}
