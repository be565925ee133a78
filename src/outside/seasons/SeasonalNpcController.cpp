/*
 * Runs the talk and the trade with a seasonal trader. OnStarted picks his manner by the event or
 * switches him off. OnNPCClicked turns the view, holds the room and starts two routines, one for
 * the greeting and one that opens the panel; CallbackClose undoes all this. A trade starts with
 * the server's message: ShowTrade plays it and shows the prize, and closing the prize closes the
 * panel. flagInNpc is true from the click until CallbackClose, and the other steps test it.
 */
#include "outside/seasons/SeasonalNpcController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "data/SeasonalManager.h"
#include "engine/animation/Animator.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/VirtualCamera.h"
#include "outside/PlayerCollider.h"
#include "outside/seasons/UI_NpcPanelManager.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/dropSystem/Drops.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>
#include <optional>

ENGINE_COMPONENT(SeasonalNpcController);

using engine::Routine;
using engine::Seconds;
using enum AUDIO_CLIPS;

struct SeasonalNpcController::Manner {
    SeasonalEventId event;
    const char* analytics;
    AUDIO_CLIPS loop, trade;
    float secondsToHit, secondsToPrize; // from the trade to `hit`, from there to the prize
    // Without `hit` there is neither sound nor dust at that moment; without `enter` the loop
    // starts at once.
    std::optional<AUDIO_CLIPS> hit, enter;
};

static constexpr int PriorityOfView = 1000, PriorityAtRest = 0;
static constexpr float SecondsToLook = 1.2f;
static constexpr int TradesToReport = 5; // the total is reported after every fifth trade

void SeasonalNpcController::Fields(engine::FieldList& f) {
    f("_seasonalEventId", _seasonalEventId)("_stationId", _stationId);
    f("_walkPosition", _walkPosition)("_virtualCamera", _virtualCamera);
    f("_animator", _animator)("_dustEffect", _dustEffect);
}

// This can't wait for OnStarted: the player's avatar may arrive beside the trader before that.
void SeasonalNpcController::OnCreated() {
    auto& surroundings = *GetComponent<engine::Collider>();
    surroundings.Entered += {this, &SeasonalNpcController::Enter};
    surroundings.Left += {this, &SeasonalNpcController::Leave};
}

void SeasonalNpcController::OnStarted() {
    using enum SeasonalEventId;
    // Static, because _manner keeps pointing into this table after the method has returned.
    static constexpr Manner Manners[] = {
        {HALLOWEEN_CANDY, "halloween", NPC_HALLOWEEN_TRADING_LOOP, NPC_HALLOWEEN_TRADING_TRADE,
         0.8f, 0.7f, NPC_HALLOWEEN_TRADING_HIT, NPC_HALLOWEEN_TRADING_ENTER},
        {CHRISTMAS_SANTA,
         "christmas",
         NPC_CHRISTMAS_NPC_LOOP,
         NPC_CHRISTMAS_NPC_TRADE,
         1.7f,
         1.5f,
         NPC_CHRISTMAS_NPC_TRADE_HIT,
         {}},
        {SAN_VALENTIN_NPC,
         "san_valentin",
         SAN_VALENTIN_NPC_LOOP,
         SAN_VALENTIN_NPC_TRADE,
         1.7f,
         0.2f,
         {},
         {}},
        {EASTER_NPC, "easter", SAN_VALENTIN_NPC_LOOP, SAN_VALENTIN_NPC_TRADE, 1.7f, 0.2f, {}, {}},
    };
    const auto* manner = std::ranges::find(Manners, _seasonalEventId, &Manner::event);
    // An absent trader keeps a null _manner and doesn't subscribe. The methods that use _manner
    // count on his being inactive then.
    if (manner == std::end(Manners) ||
        !GameData::seasonalManager().IsThisSeasonalActive(_seasonalEventId))
        return object().SetActive(false);
    _manner = manner;

    CameraSystem::ConfigureBlendCamera(*_virtualCamera, SecondsToLook, SecondsToLook);
    Qelm_Multiuser::Instance().Suscribe(this, IncomingDropSystemNpcReward::Id);
}

// For "enter" at Halloween the event is custom_halloween_npc_enter.
void SeasonalNpcController::Report(const std::string& what) const {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_" + std::string(_manner->analytics) +
                                                  "_npc_" + what);
}

// --- Coming and talking ---

void SeasonalNpcController::Enter(engine::Collider& who) {
    if (!IsPlayer(who)) return;
    isUserInArea = true;
    // Only an avatar that was sent to him starts the talk by arriving. For one that just passes,
    // CanTap becomes true.
    if (walkingToNpc) OnNPCClicked();
}

void SeasonalNpcController::Leave(engine::Collider& who) {
    if (IsPlayer(who)) isUserInArea = false;
}

void SeasonalNpcController::OnNPCClicked() {
    CurrentRoom* room = CurrentRoom::Instance();
    // Leaves before any flag changes, so a second click during a talk neither reports nor starts
    // anything.
    if (flagInNpc || !room) return;
    Report("enter");
    flagInNpc = true;
    walkingToNpc = false;
    _virtualCamera->priority = PriorityOfView;
    if (AbstractAvatarController* avatar = room->avatarsManager()->myAvatarController()) {
        avatar->StopWalking();
        avatar->LookAt(object());
    }
    // Kept until CallbackClose clears it. A talk that ended in another way would leave the room
    // blocked.
    _hold = room->HoldPlayer();
    // ReturnToMusic may still be waiting from a talk that has just ended, and would start the
    // room's music during this one.
    StopRoutine(_music);
    _greeting = StartRoutine(Greet());
    _opening = StartRoutine(OpenPanel());
}

// Runs beside OpenPanel. With an `enter` sound the loop follows after 2 seconds, when the panel
// has already been requested at 1.2; closing before that stops this routine.
Routine SeasonalNpcController::Greet() {
    _animator->SetTrigger("Enter");
    if (_manner->enter) {
        PlaySound(*_manner->enter);
        co_await Seconds(2);
    }
    PlaySound(_manner->loop);
}

Routine SeasonalNpcController::OpenPanel() {
    // The same time as the camera's blend, so the panel comes when the view has reached him.
    co_await Seconds(SecondsToLook);
    const UI_NpcPanelParameters parameters{
        _seasonalEventId, _stationId, {this, &SeasonalNpcController::CallbackClose}};
    // If the panel doesn't open, the talk is ended here, or flagInNpc would stay set and the room
    // held.
    if (!UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::NPC_PANEL, parameters))
        CallbackClose();
}

void SeasonalNpcController::CallbackClose() {
    flagInNpc = false;
    _virtualCamera->priority = PriorityAtRest;
    _dustEffect->object().SetActive(false);
    _animator->SetTrigger("Idle");
    // Otherwise a greeting still in its 2 seconds would start the loop after the talk.
    StopRoutine(_greeting);
    _music = StartRoutine(ReturnToMusic());
    _hold.clear();
}

Routine SeasonalNpcController::ReturnToMusic() {
    co_await Seconds(0.5f);
    PlaySound(MUSIC_ROOM_INTRO);
}

// --- The trade ---

static UI_NpcPanelManager* Panel() {
    // The cast also gives null for an element of another type, so callers test the result.
    return dynamic_cast<UI_NpcPanelManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::NPC_PANEL));
}

void SeasonalNpcController::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* reward = trama.As<IncomingDropSystemNpcReward>();
    // The same message type serves all traders, so both the event and the station must match his
    // own.
    if (!reward || reward->seasonalEventId != _seasonalEventId || reward->stationId != _stationId)
        return;
    UI_NpcPanelManager* panel = Panel();
    if (trama.state() != Qelm_TramaResult::OPERATION_SUCCEED) {
        // A failed trade ends the talk: closing the panel is left to the panel itself, and nothing
        // is played or counted.
        if (flagInNpc && panel) panel->Close();
        return;
    }
    if (panel) panel->HideLoader();
    StartRoutine(ShowTrade(reward->prizeStruct));
}

// Takes the prize by value, because the routine goes on after the message's handler has returned.
// The waits add up to the prize's delay: 0.1 + 0.8 + 0.7 = 1.6 seconds at Halloween, 0.1 + 1.7 +
// 0.2 = 2 at Easter.
Routine SeasonalNpcController::ShowTrade(PrizeBundleData prize) {
    PlaySound(_manner->trade);
    _dustEffect->object().SetActive(false);
    co_await Seconds(0.1f);
    _animator->SetTrigger("Trade");
    AudioManager::Instance().FadeOut(_manner->loop, 0.5f, false);
    co_await Seconds(_manner->secondsToHit);
    if (_manner->hit) {
        PlaySound(*_manner->hit);
        _dustEffect->object().SetActive(true);
        _dustEffect->Play();
    }
    co_await Seconds(_manner->secondsToPrize);
    ShowPrize(prize);
    CountTrade();
}

void SeasonalNpcController::ShowPrize(const PrizeBundleData& prize) {
    const auto closed = [this](const UI_RewardPanelAuraParameters&) { OnRewardComplete(); };
    UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
        {prize}, Qelm_Language::GetTextByKey("generic.label.awesome"),
        {.indexGift = 0, .callback = {this, closed}});
}

void SeasonalNpcController::OnRewardComplete() {
    UI_NpcPanelManager* panel = Panel();
    // The talk may have ended while the prize was still on view; flagInNpc is then false and there
    // is nothing to close.
    if (flagInNpc && panel) panel->Close();
}

// Counts the trades of all runs on this device.
void SeasonalNpcController::CountTrade() {
    Report("trade_complete");
    // The key holds the event but not the station, so traders of one event share a count.
    const std::string key = "npcTradeAmount" + std::string(engine::EnumName(_seasonalEventId));
    const int trades = Qelm_PersistentDataManager::GetInteger(key) + 1;
    Qelm_PersistentDataManager::SaveInteger(key, trades);
    // With 4 stored, this trade is the fifth: 5 % 5 is 0, and trade_amount_5 is reported. The
    // sixth to ninth report only trade_complete.
    if (trades % TradesToReport == 0) Report("trade_amount_" + std::to_string(trades));
}
