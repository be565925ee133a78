/*
 * Ties a game's controller to the current room: the room's events create it and ask it for music,
 * and it is dropped when the component is destroyed. Other code reaches it through Controller.
 */
#include "outside/games/GameRoom.h"

#include "outside/games/UI_GameRoomRankingPanel.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(GameRoom);

AbstractGameRoomController* GameRoom::Controller() {
    const CurrentRoom* room = CurrentRoom::Instance();
    const auto* game = room ? room->GetComponent<GameRoom>() : nullptr;
    return game ? game->_controller.get() : nullptr;
}

void GameRoom::OnCreated() {
    auto& room = *GetComponent<CurrentRoom>();
    room.OnGameRoom += {this, &GameRoom::Begin};
    room.OnMusic += {this, &GameRoom::PlayMusic};
}

void GameRoom::OnDestroyed() {
    _controller.reset();
}

void GameRoom::Begin(const GameRoomParameters& parameters) {
    UI_GameRoomRankingPanel::opensNext = true;
    _controller = AbstractGameRoomController::GetFactory(&parameters);
}

void GameRoom::PlayMusic(bool& playsRoomMusic) {
    // Without a game the room's own choice about music stays untouched.
    if (!_controller) return;
    _controller->PlayMusic();
    playsRoomMusic = _controller->CanPlayRoomMusic();
}
