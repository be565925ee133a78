/*
 * Draws a task on a card and lets the player ask for another one in its place. SetUpCard fills in
 * what stays the same for the task, then calls UpdateProps for what depends on its state;
 * UpdateProps can be called again by itself. HideForRewardScreen overrides that state until the
 * next UpdateProps.
 */
#include "progression/UI_TaskCardController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "engine/ui/Button.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "progression/TaskFactory.h"
#include "protocol/tasks/Tasks.h"

ENGINE_COMPONENT(UI_TaskCardController);

void UI_TaskCardController::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_imgRewardGift", _imgRewardGift)("_btnRellorable", _btnRellorable);
    f("_txtTaskToDo", _txtTaskToDo)("_load2DObject", _load2DObject);
    f("_imgTaskComplete", _imgTaskComplete);
}

void UI_TaskCardController::OnCreated() {
    Qelm_UI_AbstractCardController::OnCreated();
    _btnRellorable->Clicked += {this, &UI_TaskCardController::OnTaskRellorable};
}

void UI_TaskCardController::SetUpCard(const std::shared_ptr<TaskBagItem>& task,
                                      CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(task, std::move(callback));
    GetComponent<engine::OpacityGroup>()->SetOpacity(0);
    object().SetLocalScale(engine::Vec3(0));

    _txtTaskToDo->SetText(TaskFactory::GetDescriptionFromTaskId(*task));
    // Values outside 0 to 2 are pulled into that range, so a type of 5 uses UI_TaskGift_2 and -1
    // uses UI_TaskGift_0.
    const int size = std::clamp(task->objCat->rewardStarType, 0, 2);
    _imgRewardGift->SetSprite("UI_TaskGift_" + std::to_string(size));
    _imgRewardGift->object().SetLocalScale(engine::Vec3(size == 0 ? 0.7f : 1));

    const std::string icon = TaskFactory::GetTaskIcon(*task);
    // Without an icon the object is switched off, so that a picture loaded for an earlier task
    // doesn't stay on the card.
    _load2DObject->object().SetActive(!icon.empty());
    if (!icon.empty()) _load2DObject->Load(icon);
    UpdateProps();
}

void UI_TaskCardController::UpdateProps() {
    const TaskBagItem& task = *currentTask();
    // HideForRewardScreen may have switched the gift off.
    _imgRewardGift->object().SetActive(true);
    _imgTaskComplete->SetActive(task.complete);
    _btnRellorable->object().SetActive(!task.complete);
    _btnRellorable->SetInteractable(task.rellorable);
}

void UI_TaskCardController::HideForRewardScreen() {
    _imgRewardGift->object().SetActive(false);
    _btnRellorable->object().SetActive(false);
    _imgTaskComplete->SetActive(true);
}

void UI_TaskCardController::OnTaskRellorable() {
    AudioManager::Instance().Play(AUDIO_CLIPS::TASK_SWAP_OUT);
    // The fade doesn't wait for the server's answer. The request carries a list with just this
    // task's instance.
    FadeOut(TimeFade);
    Qelm_Multiuser::Instance().Send(OutputTasksRellorable({currentTask()->idInstance()}));
}
