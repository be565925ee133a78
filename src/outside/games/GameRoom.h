#pragma once

#include "engine/core/Component.h"
#include "outside/games/AbstractGameRoomController.h"

#include <memory>

// Holds the game of a game room, and nothing in other rooms. It is on CurrentRoom's object.
class GameRoom : public engine::Component {
public:
    static AbstractGameRoomController* Controller(); // null: no game

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Begin(const GameRoomParameters& parameters);
    void PlayMusic(bool& playsRoomMusic);

    std::unique_ptr<AbstractGameRoomController> _controller;
};
