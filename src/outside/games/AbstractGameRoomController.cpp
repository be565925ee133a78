/*
 * Handles what the games of all game rooms share: the countdown, the prize and the way back.
 * Incoming messages that are neither a countdown nor a prize go to the class of the game. A prize
 * ends the game and opens the prize screen; when that closes, or if it never opened, a delay that
 * depends on the rank runs before the player leaves the room.
 */
#include "outside/games/AbstractGameRoomController.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/rooms/RoomInformation.h"
#include "outside/games/TilesFloorGameRoomController.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/gameRoom/GameRoom.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"

#include <algorithm>

static constexpr auto PrizeScreen = UI_ElementType::REWARD_PANEL_AURA;

std::unique_ptr<AbstractGameRoomController>
AbstractGameRoomController::GetFactory(const GameRoomParameters* parameters) {
    // The cast gives null for a null pointer as well as for parameters of another type, so both
    // end in a null controller.
    const auto* tiles = dynamic_cast<const TilesFloorParameters*>(parameters);
    return tiles ? std::make_unique<TilesFloorGameRoomController>(*tiles) : nullptr;
}

AbstractGameRoomController::AbstractGameRoomController(const GameRoomParameters& parameters)
    : _gameRoomId(parameters.roomId) {
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingGameRoomSecondsLeft::Id, IncomingGameRoomGivePrizes::Id});
}

void AbstractGameRoomController::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (const auto* countDown = trama.As<IncomingGameRoomSecondsLeft>()) {
        OnGameRoomCountDown(*countDown);
    } else if (const auto* prize = trama.As<IncomingGameRoomGivePrizes>()) {
        OnGameRoomPrize(*prize);
    } else {
        OnReceiveTrama(trama);
    }
}

void AbstractGameRoomController::OnGameRoomCountDown(const GameRoomCountDown& countDown) {
    // Leaving here also skips OnStartGame, so a start that nobody listens to isn't counted in the
    // analytics.
    if (OnCountDown.empty()) return; // nobody listens: the player doesn't see the room yet
    OnCountDown.Invoke(countDown.id, countDown.secondsLeft);
    if (countDown.id == TICK_ID_COUNT_DOWN_GO && countDown.secondsLeft == 0) OnStartGame();
}

void AbstractGameRoomController::OnStartGame() {
    auto& analytics = Qelm_AnalyticsManager::Instance();
    // Counted twice, once under the room's own name and once for all rooms together.
    analytics.CustomEvent("custom_gameRoom_start_game_" + std::to_string(_gameRoomId));
    analytics.CustomEvent("custom_gameRoom_start_game");
}

// --- The end ---

void AbstractGameRoomController::OnGameRoomPrize(const GameRoomPrizes& prize) {
    _gameOver = true;
    _position = prize.position;
    UI_RewardPanelAuraManager::OpenFromPrizeBundleData(
        prize.listPrizeBundleData,
        std::to_string(_position) + "º " + Qelm_Language::GetTextByKey("label.position"),
        {.showClaimButton = true});
    // The prize screen stays closed if it has nothing to show.
    if (!UI_SystemManager::Instance().IsElementOpen(PrizeScreen)) return GoBackLater();
    // The way back starts only when the player has closed the prizes, so he isn't taken away while
    // he looks at them.
    Qelm_UI_AbstractElement::SuscribeCloseUIElement(
        {this, &AbstractGameRoomController::OnRewardPanelClose}, PrizeScreen);
}

void AbstractGameRoomController::OnRewardPanelClose(Qelm_UI_AbstractElement&) {
    // The subscription is for the kind of screen, not for this one opening: if it stayed, a later
    // closing would start the way back again.
    Qelm_UI_AbstractElement::UnsuscribeCloseUIElement(
        {this, &AbstractGameRoomController::OnRewardPanelClose}, PrizeScreen);
    GoBackLater();
}

// The better the player's rank, the longer he stays.
void AbstractGameRoomController::GoBackLater() {
    // Rank 1 gives 4200 ms, rank 8 gives 1400 ms; from rank 12 on the sum would be negative, so
    // the delay is 0.
    const int milliseconds = std::max(0, 4600 - 400 * _position);
    engine::CallLater(*this, static_cast<float>(milliseconds) / 1000,
                      {this, &AbstractGameRoomController::GoBack});
}

void AbstractGameRoomController::GoBack() {
    CurrentRoom::Instance()->GetRoomSceneManager()->TryGoToZaredoZaded();
}
