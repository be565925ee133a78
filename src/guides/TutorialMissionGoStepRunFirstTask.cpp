#include "guides/TutorialMissionGoStepRunFirstTask.h"

#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "guides/missions/UI_TutorialMissionsManager.h"
#include "tutorials/TutorialStatusId.h"

// The cards come in one after the other.
void TutorialMissionGoStepRunFirstTask::OnStart() {
    engine::CallLater(*this, 0.6f, {this, &TutorialMissionGoStepRunFirstTask::Point});
}

void TutorialMissionGoStepRunFirstTask::Point() {
    const auto* panel = dynamic_cast<UI_TutorialMissionsManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::TUTORIAL_MISSIONS));
    const auto mission = TutorialStatusId::FirstOpenTutorialMission();
    auto* card = panel && mission ? panel->GetCardByIdItem(mission->objCat->idItem) : nullptr;
    if (card) PointAt(card->GetButton());
}
