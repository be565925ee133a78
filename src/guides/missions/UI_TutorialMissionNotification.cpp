/*
 * Shows a short notice when the server confirms that a tutorial mission is done. ReceiveTrama
 * looks up the mission, Notify waits for a good moment, ShowCustomNotification fills in the icon
 * and text, and Show plays the notice through to its fade. The waiting and the showing are
 * separate routines, kept in _notifying and _showing, and each is stopped before it is started
 * again, so a newer mission takes the place of an older one.
 */
#include "guides/missions/UI_TutorialMissionNotification.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_AnimationRewardManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/TaskBag.h"
#include "data/catalogs/TaskType.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "progression/TaskFactory.h"
#include "protocol/tasks/Tasks.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tasks/AbstractTaskManager.h"

ENGINE_COMPONENT(UI_TutorialMissionNotification);

using engine::Seconds;
using engine::Vec3;

static bool IsPanelOpen(UI_ElementType type) {
    return UI_SystemManager::Instance().IsElementOpen(type);
}
static bool IsStoreOpen() {
    return IsPanelOpen(UI_ElementType::CATALOG) || IsPanelOpen(UI_ElementType::CATALOG_WORKSHOP);
}

void UI_TutorialMissionNotification::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_load2DObject", _load2DObject)("_txtDescription", _txtDescription);
    f("_popUp", _popUp)("_okIcon", _okIcon);
}

void UI_TutorialMissionNotification::OnStarted() {
    flagShowing = false;
    Qelm_Multiuser::Instance().Suscribe(this, IncomingTutorialMissionToCollect::Id);
}

void UI_TutorialMissionNotification::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* done = trama.As<IncomingTutorialMissionToCollect>();
    if (!done || trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    const auto mission = GameData::tutorialMissionsBag().GetItemById(done->idInstance);
    if (!mission) {
        return Qelm_DebugConsole::ErrorLog("UI_TutorialMissionNotification:ReceiveTrama",
                                           "Task is not in bag, idInstance:" + done->idInstance,
                                           "TUTORIAL_MISSION_TO_COLLECT");
    }
    // Raised when the message arrives, before the panel opens, so it covers the waiting time as
    // well.
    flagShowing = true;
    // If two missions are done in quick succession, the one still waiting is dropped and only the
    // newer is announced.
    StopRoutine(_notifying);
    _notifying = StartRoutine(Notify(mission));
}

// Waits until the player has seen what he did, or until he has left the store.
engine::Routine UI_TutorialMissionNotification::Notify(std::shared_ptr<TaskBagItem> mission) {
    // The mission is passed as a shared_ptr by value, so it stays alive in the routine during the
    // waits below, even if the bag lets go of it.
    const TaskType type = TypeOf(*mission->objCat);
    const bool isInStore = type == TaskType::BuySomething || type == TaskType::CraftItem;
    const float delay = TaskFactory::GetTimeToOpenPanelWithCurrentDelay(
        type, AbstractTaskManager::GetDeltaTimeFromTramaReward());
    // Buying and crafting are done with a store panel open, so here the closing of both panels
    // decides and the delay isn't used.
    if (isInStore) {
        co_await engine::Until([] { return !IsStoreOpen(); });
    } else {
        co_await Seconds(delay);
    }
    ShowCustomNotification(TaskFactory::GetTaskIcon(*mission),
                           TaskFactory::GetDescriptionFromTaskId(*mission));
}

void UI_TutorialMissionNotification::ShowCustomNotification(const std::string& icon,
                                                            std::string_view description) {
    _txtDescription->SetText(description);
    _load2DObject->Load(icon);
    Open();
    // An earlier Show that is still running would otherwise fade out the panel in the middle of
    // the new notice.
    StopRoutine(_showing);
    _showing = StartRoutine(Show());
}

engine::Routine UI_TutorialMissionNotification::Show() {
    AudioManager::Instance().Play(AUDIO_CLIPS::NOTIFICATION);
    // The fade at the end of an earlier notice may have left the panel transparent.
    SetAlpha(1);
    _okIcon->SetActive(false);
    engine::PopUp(*_popUp);
    co_await Seconds(1.1f);
    AudioManager::Instance().Play(AUDIO_CLIPS::BAG_CLOSE);
    _okIcon->SetActive(true);
    // The tick appears at double size and shrinks to 1 in half a second; OutBack takes it slightly
    // below 1 before it settles.
    _okIcon->SetLocalScale(Vec3(2));
    engine::ScaleTo(*_okIcon, Vec3(1), 0.5f).SetEase(engine::Ease::OutBack);
    co_await Seconds(1);
    // The gift starts from the tick's place on the screen, so it is sent off before the panel
    // fades. That is 2.1 seconds after the notice popped up: 1.1 before the tick and 1 after it.
    if (CanAnimateGift()) FlyGift();
    CloseFade(0.4f);
}

// The gift flies to the room's tasks button, so it is left out while one of these panels is open.
bool UI_TutorialMissionNotification::CanAnimateGift() {
    using enum UI_ElementType;
    return !IsPanelOpen(CATALOG) && !IsPanelOpen(TUTORIAL_MISSIONS) && !IsPanelOpen(BANK_PANEL) &&
           !IsPanelOpen(MSG_PANEL);
}

void UI_TutorialMissionNotification::FlyGift() {
    auto* flight = dynamic_cast<UI_AnimationRewardManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::ANIMATION_REWARD));
    const auto& button = CurrentRoom::Instance()->GetRoomUIReferences()->iconTasks;
    // Without the animation panel or the button there is no flight, but the notice still closes as
    // usual.
    if (!flight || !button) return;
    const auto from = _okIcon->GetComponent<engine::RectTransform>()->ScreenRect().Center();
    // Clears what an earlier flight may have left before the new one starts.
    flight->ResetValues();
    flight->StartAnimation(2, button->object(), {{"UI_TaskGift_1", from}},
                           {.soundDelay = 0.2f, .originScale = Vec3(0.52f)});
}
