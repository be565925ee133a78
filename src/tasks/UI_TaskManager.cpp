/*
 * Fills the panel with the tasks of the bag and keeps its cards current while it is open. A newly
 * received bag goes through the handler set in OnStarted, a change to one task through
 * OnTaskUpdate. Both do nothing while the panel is closed, because Open builds the list from the
 * bag anyway.
 */
#include "tasks/UI_TaskManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "engine/ui/Button.h"
#include "protocol/bags/BagDownloads.h"

ENGINE_COMPONENT(UI_TaskManager);
ENGINE_COMPONENT(UI_TaskCardPool);

static constexpr float TimeFade = UI_TaskCardController::TimeFade;

void UI_TaskManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_taskCardPool", _taskCardPool)("_txtComeTomorrow", _txtComeTomorrow);
    f("_btnClose", _btnClose);
}

void UI_TaskManager::OnStarted() {
    TaskManager::OnTaskUpdate += {this, &UI_TaskManager::OnTaskUpdate};
    _btnClose->Clicked += {this, &UI_TaskManager::Close};
    const auto showNewDay = [this](const Qelm_AbstractIncomingTrama&) {
        if (!isOpen()) return;
        // This compares pointers, not contents. New task objects mean that the list is built and
        // faded in again; if they are the same objects, the cards are only updated in place.
        if (_listObjects != GetListElements()) return ShowTasks();
        for (Card& card : cards()) {
            card.UpdateProps();
        }
    };
    Qelm_Multiuser::Instance().Suscribe(IncomingGetBagTasks::Id, {this, showNewDay});
}

void UI_TaskManager::Open() {
    AudioManager::Instance().Play(AUDIO_CLIPS::TASK_PANEL_OPEN);
    flagHasBeenOpened = true;
    ShowTasks();
    Qelm_UI_AbstractUIElementWithScroll::Open();
}

void UI_TaskManager::Close() {
    Qelm_UI_AbstractUIElementWithScroll::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

void UI_TaskManager::ShowTasks() {
    ShowObjects();
    FadeInCards(0.08f, TimeFade);
    _txtComeTomorrow->SetActive(GameData::taskBag().AreAllTasksComplete());
}

// --- The list ---

std::vector<std::shared_ptr<TaskBagItem>> UI_TaskManager::GetListElements() {
    std::vector<Task> tasks;
    for (int i = 0; i < GameData::taskBag().GetAmountItems(); ++i) {
        tasks.push_back(GameData::taskBag().GetItemByIndex(i));
    }
    return tasks;
}

UI_TaskCardController* UI_TaskManager::GetCard(const TaskBagItem& task) const {
    for (Card& card : cards()) {
        // Compares addresses, so the task must be the very object that the card holds, not an
        // equal copy.
        if (card.itemData().get() == &task) return &card;
    }
    return nullptr;
}

// Ignores REMOVED: an exchanged task's card has vanished already, and returns with the new task.
void UI_TaskManager::OnTaskUpdate(const Task& task, TaskManager::TaskUpdate update,
                                  int indexInBag) {
    using enum TaskManager::TaskUpdate;
    if (!isOpen() || update == REMOVED) return;
    if (update == ADDED) {
        RefreshObjects();
        // The index counts within the bag, so _index is subtracted to get the card's place: bag
        // index 4 with _index 2 asks for card 2. If there is no such card, neither sound nor fade
        // follows.
        Card* const card = GetCardByIndex(indexInBag - _index);
        if (!card) return;
        AudioManager::Instance().Play(AUDIO_CLIPS::TASK_SWAP_IN);
        card->SetUpCard(task, {});
        card->FadeIn(0, TimeFade);
    } else if (UI_TaskCardController* card = GetCard(*task)) {
        // COMPLETE and MAY_BE_EXCHANGED both end here, and the card keeps its place.
        card->UpdateProps();
    }
}
