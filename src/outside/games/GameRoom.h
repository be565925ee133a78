#pragma once

#include "engine/core/Component.h"
#include "outside/games/AbstractGameRoomController.h"

#include <memory>

// The game that is played in this room. It stands beside CurrentRoom; other rooms have none.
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
