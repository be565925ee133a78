/*
 * Lists the tutorial missions of the chosen tab, hands out their prizes and keeps checking whether
 * the player needs to be pointed to them. Choosing a tab rebuilds the list from the bag, sorted
 * and scrolled to the first mission that isn't complete. Answers from the server arrive in
 * ReceiveTrama, which refreshes the cards or opens the reward panel; when that closes,
 * OnPrizeClosed rebuilds the list and, after the last mission, starts the farewell. Apart from
 * this, a routine started when a room is ready polls until all missions are complete. The bag in
 * GameData is the shared state that all of these read.
 */
#include "guides/missions/UI_TutorialMissionsManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "guides/Presenter.h"
#include "guides/missions/UI_TutorialMissionNotification.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/tasks/Tasks.h"
#include "protocol/user/GivePrize.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/TutorialStatusId.h"

#include <algorithm>

ENGINE_COMPONENT(UI_TutorialMissionsManager);

void UI_TutorialMissionsManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_tutorialMissionPool", _tutorialMissionPool)("_tabManager", _tabManager);
    f("_btnClose", _btnClose);
}

void UI_TutorialMissionsManager::OnStarted() {
    _btnClose->Clicked += {this, &UI_TutorialMissionsManager::Close};
    _tabManager->OnTabSelected += {this, &UI_TutorialMissionsManager::OnTabSelected};
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingTutorialMissionToCollect::Id, IncomingTutorialMissionComplete::Id});
    RoomSceneManager::OnCurrenRoomReady += {this, [this] { StartRoutine(KeepShowingTheFirst()); }};
}

// --- Open and closed ---

void UI_TutorialMissionsManager::Open() {
    // The tab is static and so outlives the panel. While the hand may be shown, the first tab is
    // forced, whatever was open last.
    if (TutorialStatusId::CanShowHandOnFirstTutorialMissions()) _indexTab = 0;
    UI_RewardPanelAuraManager::StopAnimations();
    // If SetTab returns false, the handler is called directly, so that the list, the marks and the
    // sound don't depend on the tab having changed.
    if (!_tabManager->SetTab(_indexTab)) OnTabSelected(_indexTab);
    Qelm_UI_AbstractUIElementWithScroll::Open();
}

void UI_TutorialMissionsManager::Close() {
    Qelm_UI_AbstractUIElementWithScroll::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

void UI_TutorialMissionsManager::OnTabSelected(int index) {
    _indexTab = index;
    AudioManager::Instance().Play(AUDIO_CLIPS::TASK_PANEL_OPEN);
    ShowFromTheFirstOpen();
    UpdateMarks();
    FadeInCards(0.05f, 0.4f);
}

// Scrolls past completed missions, as long as the window stays full.
void UI_TutorialMissionsManager::ShowFromTheFirstOpen() {
    constexpr int CardsInWindow = 4;
    const auto missions = GetListElements();
    // Finds the first mission whose complete flag is false, in the sorted order of the list.
    const auto open =
        std::ranges::find(missions, false, [](const auto& each) { return each->complete; });
    const int before = static_cast<int>(open - missions.begin());
    const int last = static_cast<int>(missions.size()) - CardsInWindow;
    ResetPosition();
    // With 10 missions of which the first 7 are complete, before is 7 and last is 6, so the list
    // starts at 6 and the window shows the last four. With 3 missions last is -1 and is raised to
    // 0. If all are complete, the list starts at the top.
    ShowObjects(open == missions.end() ? 0 : std::min(before, std::max(0, last)));
    // If the window has room for more cards, the list slides back once these have their places.
    engine::CallLater(*this, 0,
                      {this, [this] {
                           const auto& content = *_content->GetComponent<engine::RectTransform>();
                           _dragBagManager->ForceUpdateFinalPosition(content.anchoredPosition());
                       }});
}

// Marks the tabs where a prize waits.
void UI_TutorialMissionsManager::UpdateMarks() {
    const TaskBag& bag = GameData::tutorialMissionsBag();
    for (int tab = 0; tab < _tabManager->GetAmountTabs(); ++tab) {
        bool isWaiting = false;
        for (int i = 0; i < bag.GetAmountItems(); ++i) {
            const auto mission = bag.GetItemByIndex(i);
            // A tab's index is compared with the tag of the mission's catalog object, the same
            // match that GetListElements uses, so a mark belongs to the tab that lists the
            // mission. One waiting prize is enough, and without one the mark is switched off
            // again.
            isWaiting |= mission->objCat->tag == tab && mission->taskToCollect;
        }
        _tabManager->GetTabByIndex(tab)->object().FindBelow("ImgMark")->SetActive(isWaiting);
    }
}

std::vector<std::shared_ptr<TaskBagItem>> UI_TutorialMissionsManager::GetListElements() {
    std::vector<std::shared_ptr<TaskBagItem>> missions;
    const TaskBag& bag = GameData::tutorialMissionsBag();
    for (int i = 0; i < bag.GetAmountItems(); ++i) {
        if (bag.GetItemByIndex(i)->objCat->tag == _indexTab)
            missions.push_back(bag.GetItemByIndex(i));
    }
    // Stable, so missions with the same orderInCatalog keep their order from the bag and don't
    // change places between two calls.
    std::ranges::stable_sort(missions, {},
                             [](const auto& each) { return each->objCat->orderInCatalog; });
    return missions;
}

UI_TutorialMissionsController* UI_TutorialMissionsManager::GetCardByIdItem(int idItem) const {
    for (Card& card : cards()) {
        if (card.itemData()->objCat->idItem == idItem) return &card;
    }
    return nullptr;
}

// --- A prize ---

void UI_TutorialMissionsManager::ShowWhatIsDone() {
    // Refreshes the cards in place instead of rebuilding the list, so the scroll position stays as
    // the player left it.
    for (Card& card : cards()) {
        card.UpdateProps();
    }
    UpdateMarks();
}

void UI_TutorialMissionsManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    const auto* collected = trama.As<IncomingTutorialMissionComplete>();
    // Past the check for success, a message that isn't the completed one can only be the other
    // subscribed kind: a prize has become ready to collect.
    if (!collected) return ShowWhatIsDone();
    // With the panel closed, only the statistics of the prize are passed on; no reward panel opens
    // and the running guide isn't stopped.
    if (!isOpen()) return ShowNumbers(collected->prizeBundleData.listUserStatisticInformation);
    // Stopped before the card is refreshed, because UpdateProps compares the mission with the
    // running guide.
    TutorialMissionGoManager::StopMission();
    // The message carries the id of the instance, while cards are found by idItem, so the bag
    // translates between them. The mission or its card may be missing, for example when the other
    // tab is open; the prize is shown all the same.
    const auto mission = GameData::tutorialMissionsBag().GetItemById(collected->idInstance);
    if (mission) {
        Qelm_AnalyticsManager::Instance().CustomEvent("custom_tutorial_mission_collected",
                                                      {{"idItem", mission->objCat->idItem}});
        if (auto* card = GetCardByIdItem(mission->objCat->idItem)) card->UpdateProps();
    }
    UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
        {collected->prizeBundleData},
        Qelm_Utils::UpperCase(Qelm_Language::GetTextByKey("generic.label.awesome")),
        {.showClaimButton = true, .callback = {this, [this](const auto&) { OnPrizeClosed(); }}});
}

void UI_TutorialMissionsManager::OnPrizeClosed() {
    // Only now does the list move past the collected mission; while the reward panel was open, its
    // card was merely updated.
    ShowFromTheFirstOpen();
    UpdateMarks();
    if (!GameData::tutorialMissionsBag().AreAllTasksComplete()) return;
    // Ends a farewell that is still waiting, so that closing several prizes in a row leaves one
    // routine and the words are said once.
    StopRoutine(_saying);
    _saying = StartRoutine(SayThatAllAreComplete());
}

engine::Routine UI_TutorialMissionsManager::SayThatAllAreComplete() {
    co_await engine::Until([] { // the prize of another mission may follow
        return !UI_SystemManager::Instance().IsElementOpen(UI_ElementType::REWARD_PANEL_AURA);
    });
    co_await engine::Seconds(1.5f);
    Close();
    Presenter::Say("tutorialGo.label.allMissionsComplete", "Hurray", {},
                   Presenter::Anchor::UPPER_CENTER, true);
}

// --- The first ones ---

engine::Routine UI_TutorialMissionsManager::KeepShowingTheFirst() {
    using enum UI_ElementType;
    static constexpr UI_ElementType inTheWay[] = {BAG,
                                                  CATALOG,
                                                  BANK_PANEL,
                                                  TASK_PANEL,
                                                  TASK_REWARD_PANEL,
                                                  ENERGY_PANEL,
                                                  REWARD_PANEL_AURA,
                                                  FRIENDLIST_AND_OPEN_CHAT,
                                                  ZARVEL_TRACK,
                                                  TRADE_PANEL,
                                                  TEMPLE_SECRET_CODE,
                                                  CATALOG_WORKSHOP,
                                                  TASK_NOTIFICATION,
                                                  MSG_PANEL};
    // Checks twice a second and ends for good once all missions are complete. The room and its
    // button are fetched anew in each round, so no reference to them is held across the wait.
    while (!GameData::tutorialMissionsBag().AreAllTasksComplete()) {
        const UI_SystemManager& panels = UI_SystemManager::Instance();
        const bool isFree = std::ranges::none_of(
            inTheWay, [&](UI_ElementType type) { return panels.IsElementOpen(type); });
        const auto& button = CurrentRoom::Instance()->GetRoomUIReferences()->iconTasks;
        // The flag is asked as well as TASK_NOTIFICATION in the list above, since it is already
        // set when a note is only about to appear.
        if (isFree && !UI_TutorialMissionNotification::flagShowing && button &&
            button->interactable())
            TutorialStatusId::CheckShowHandOnFirstTutorialMissions();
        co_await engine::Seconds(0.5f);
    }
}
