/*
 * Takes one tutorial task from the first hint to its prize. Go fills the button, subscribes to the
 * server's messages and has Begin called once the room is ready. A press starts a guide, and a
 * guide that ends without success brings the hand back. The message that reports the action leads
 * to SendComplete; the reward message leads to OnReward, which waits a little and opens the prize
 * panel. Presses, guides and messages may come in varying order, so the handlers check _state
 * before they change it.
 */
#include "guides/context/AbstractContextTutorialStep.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "guides/context/FirstItemPack.h"
#include "progression/TaskFactory.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "rooms/hud/UI_ButtonContextualTutorial.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"
#include "rooms/scene/UI_RoomReferences.h"
#include "tutorials/TutorialMissionGoManager.h"
#include "tutorials/UI_GenericServices.h"

#include <algorithm>
#include <cmath>

AbstractContextTutorialStep::~AbstractContextTutorialStep() {
    EndLife();
    HideHand();
}

UI_RoomReferences& AbstractContextTutorialStep::references() {
    return *CurrentRoom::Instance()->GetRoomUIReferences();
}
UI_ButtonContextualTutorial& AbstractContextTutorialStep::button() {
    return *references().buttonContextualTutorial->GetComponent<UI_ButtonContextualTutorial>();
}

std::string AbstractContextTutorialStep::Description() const {
    return Qelm_Language::GetTextByKey(_info.text);
}
std::string AbstractContextTutorialStep::Icon() const {
    return TaskFactory::GetTaskIcon(_info.icon, 0);
}

// Points below the button's text, which says what to do. Doesn't disturb a guide or a message.
void AbstractContextTutorialStep::ShowHand() const {
    constexpr engine::Vec2 belowWords{50, -30};
    // Gives up without trying again by itself. Go therefore subscribes to the end of guides and to
    // the closing of the message panel, and both call this once more.
    if (_state != State::SHOWN || TutorialMissionGoManager::IsTutorialMissionGoRunning() ||
        UI_SystemManager::Instance().IsElementOpen(UI_ElementType::MSG_PANEL))
        return;
    UI_GenericServices::Current()->ShowHand({.object = &button().object(), .way = belowWords});
}
void AbstractContextTutorialStep::HideHand() {
    // The destructor calls this too, perhaps when no services exist, hence the check.
    if (const auto* services = UI_GenericServices::Current()) services->HideHand();
}

void AbstractContextTutorialStep::Count(const std::string& event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

// --- Shown, led ---

void AbstractContextTutorialStep::Go() {
    FirstItemPack::Preload();
    button().LoadTaskIcon(Description(), Icon());
    button().OnPressDown += {this, &AbstractContextTutorialStep::Press};
    auto& server = Qelm_Multiuser::Instance();
    server.Suscribe(this, IncomingContextTutorialStepComplete::Id);
    // Without a message to wait for, only the reward is subscribed to here, and the step has to
    // notice the action in some other way.
    if (!_info.trama.empty()) server.Suscribe(this, _info.trama);
    TutorialMissionGoManager::OnEventMissionComplete += {this, [this](auto...) { ShowHand(); }};
    Qelm_UI_AbstractElement::SuscribeCloseUIElement({this, [this](auto&) { ShowHand(); }},
                                                    UI_ElementType::MSG_PANEL);
    ShowHand();
    // If the room is ready already, its event may have passed, so Begin is called by a timer
    // instead of waiting for it.
    if (CurrentRoom::Instance()->isReady) {
        engine::CallLater(*this, 0.3f, {this, &AbstractContextTutorialStep::Begin});
    } else {
        RoomSceneManager::OnCurrenRoomReady += {this, &AbstractContextTutorialStep::Begin};
    }
    // Runs at once, while OnReady follows later from Begin.
    OnGo();
}

void AbstractContextTutorialStep::Begin() {
    // The player may have tapped the button, or even finished the task, while Begin was pending.
    if (_state != State::SHOWN) return;
    // A guide from the previous room may still be leading him, so the step goes straight to LED.
    // By default Press also calls Lead, which hands the manager this new step's OnGuideEnd.
    if (TutorialMissionGoManager::IsTutorialMissionGoRunning()) return Press();
    OnReady();
}

void AbstractContextTutorialStep::Press() {
    // Further taps are ignored while he is being led or is done, so the guide isn't started twice.
    if (_state != State::SHOWN) return;
    // Set before OnPress, so that a step which calls ShowAgain from there stays SHOWN.
    _state = State::LED;
    HideHand();
    OnPress();
}

void AbstractContextTutorialStep::Lead(TutotialMissionGoId guide) {
    TutorialMissionGoManager::RunTutorialGo(guide,
                                            {this, &AbstractContextTutorialStep::OnGuideEnd});
}

void AbstractContextTutorialStep::OnGuideEnd(TutotialMissionGoId, StepResult result) {
    // Success changes nothing here: the step stays LED until the action itself is reported.
    if (result != StepResult::STEP_COMPLETED) ShowAgain();
}

void AbstractContextTutorialStep::ShowAgain() {
    if (_state == State::DONE) return;
    _state = State::SHOWN;
    ShowHand();
}

// --- Done ---

void AbstractContextTutorialStep::ReceiveTrama(const Trama& trama) {
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    // Handled before _state is looked at, because the reward normally arrives when the step is
    // DONE already.
    if (const auto* reward = trama.As<IncomingContextTutorialStepComplete>())
        return OnReward(*reward);
    if (_state != State::DONE && (!_info.isDone || _info.isDone(trama))) OnDone();
}

void AbstractContextTutorialStep::StopLeading() {
    // Must come before StopMission: if stopping the guide calls OnGuideEnd, ShowAgain then finds
    // DONE and leaves the hand hidden.
    _state = State::DONE;
    TutorialMissionGoManager::StopMission();
    HideHand();
}

void AbstractContextTutorialStep::SendComplete() {
    // OnDone may be called repeatedly, but the server is told once.
    if (_state == State::DONE) return;
    // An empty name sends no event. The pointer itself must not be null, as its first character is
    // read.
    if (*_info.analytics) Count(_info.analytics);
    _timeDone = engine::World::Current().time();
    StopLeading();
    Qelm_Multiuser::Instance().Send(
        OutputContextTutorialStepComplete({_info.id, FirstItemPack::GetPackIndex()}));
}

// The step may not be DONE yet: the player may have done it before he came into this room.
void AbstractContextTutorialStep::OnReward(const ContextStepReward& reward) {
    if (_state != State::DONE) StopLeading();
    // The wait counts from the action, so the time the server took is subtracted. With 3.5 seconds
    // to wait and an answer after 0.8, 2.7 remain, rounded down to 2; an answer after 5 seconds
    // gives 0. If SendComplete never ran, _timeDone is still 0 and the whole world time counts as
    // passed.
    const double passed = engine::World::Current().time() - _timeDone;
    const double left = std::floor(std::max(0.0, SecondsUntilPrize() - passed));
    // Captures a copy of the prize, because the message may be gone when the timer fires.
    engine::CallLater(*this, static_cast<float>(left),
                      {this, [this, prize = reward.prizeBundleData] { ShowPrize(prize); }});
}

void AbstractContextTutorialStep::ShowPrize(const PrizeBundleData& prize) {
    UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
        {prize}, Qelm_Language::GetTextByKey("generic.label.awesome"),
        {.showClaimButton = true,
         .tasks = {{Description(), Icon()}},
         .callback = {this, [this](const UI_RewardPanelAuraParameters&) { Completed(); }}});
}
