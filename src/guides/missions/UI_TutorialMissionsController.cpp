/*
 * Fills the card of one tutorial mission and turns clicks on its buttons into a guide, a request
 * to the server or a stop. SetUpCard writes the text and icon, then UpdateProps picks the button
 * to show from the mission's flags and the guide that is running. No click changes the mission
 * itself: collecting only sends a request, and the card follows when UpdateProps is called after
 * the answer.
 */
#include "guides/missions/UI_TutorialMissionsController.h"

#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "progression/TaskFactory.h"
#include "protocol/tasks/Tasks.h"
#include "tutorials/TutorialMissionGoManager.h"

ENGINE_COMPONENT(UI_TutorialMissionsController);
ENGINE_COMPONENT(UI_TutorialMissionsPool);

void UI_TutorialMissionsController::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_btnGo", _btnGo)("_btnCollect", _btnCollect)("_btnRunning", _btnRunning);
    f("_txtTaskToDo", _txtTaskToDo)("_load2DObject", _load2DObject);
    f("_imgTaskComplete", _imgTaskComplete);
}

void UI_TutorialMissionsController::OnCreated() {
    Qelm_UI_AbstractCardController::OnCreated();
    _btnGo->Clicked += {this, &UI_TutorialMissionsController::OnTutorialGo};
    _btnCollect->Clicked += {this, &UI_TutorialMissionsController::OnCollect};
    _btnRunning->Clicked += {this, &UI_TutorialMissionsController::OnStopCurrentMission};
}

void UI_TutorialMissionsController::SetUpCard(const std::shared_ptr<TaskBagItem>& mission,
                                              CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(mission, std::move(callback));
    _txtTaskToDo->SetText(TaskFactory::GetDescriptionFromTaskId(*mission));
    const std::string icon = TaskFactory::GetTaskIcon(*mission);
    // Set both ways, because a card from the pool may still have the icon of an earlier mission
    // hidden or shown.
    _load2DObject->object().SetActive(!icon.empty());
    if (!icon.empty()) _load2DObject->Load(icon);
    UpdateProps();
}

void UI_TutorialMissionsController::UpdateProps() {
    const TaskBagItem& mission = *itemData();
    // The guide's id and the mission's idItem share one numbering, so equal numbers mean that the
    // running guide belongs to this card.
    const bool isLed = static_cast<int>(TutorialMissionGoManager::GetTutorialMissionGoId()) ==
                       mission.objCat->idItem;
    const bool isOpen = !mission.complete && !mission.taskToCollect;
    _imgTaskComplete->SetActive(mission.complete);
    _btnCollect->object().SetActive(!mission.complete && mission.taskToCollect);
    _btnRunning->object().SetActive(isOpen && isLed);
    _btnGo->object().SetActive(isOpen && !isLed);
}

engine::Button* UI_TutorialMissionsController::GetButton() const {
    // The order doesn't matter: the conditions in UpdateProps exclude each other, so at most one
    // button is active.
    for (const auto& button : {_btnGo, _btnCollect, _btnRunning}) {
        if (button->object().activeSelf()) return button;
    }
    return nullptr;
}

void UI_TutorialMissionsController::OnTutorialGo() {
    const int type = itemData()->objCat->idItem;
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_tutorial_go", {{"idItem", type}});
    UI_SystemManager::Instance()
        .GetElementByElementType(UI_ElementType::TUTORIAL_MISSIONS)
        ->Close();
    TutorialMissionGoManager::RunTutorialGo(static_cast<TutotialMissionGoId>(type));
}

void UI_TutorialMissionsController::OnCollect() {
    if (itemData()->taskToCollect)
        Qelm_Multiuser::Instance().Send(OutputTutorialMissionComplete({itemData()->idInstance()}));
}

void UI_TutorialMissionsController::OnStopCurrentMission() {
    // Stop first: UpdateProps asks which guide is running and would otherwise keep _btnRunning in
    // place of _btnGo.
    TutorialMissionGoManager::StopMission();
    UpdateProps();
}
