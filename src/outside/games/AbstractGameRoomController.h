#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/GameRoomParameters.h"
#include "engine/core/Callback.h"

#include <memory>

class Qelm_UI_AbstractElement;
struct GameRoomCountDown;
struct GameRoomPrizes;

// The party game of a game room. The server runs it: it counts down, says who is out and who has
// won, and gives everybody a prize in the end; then the player returns to the hub. How the rounds
// look is up to the class of each game.
class AbstractGameRoomController : public engine::Trackable, public IReceiveTrama {
public:
    // The countdowns that all games share; each may have others.
    static constexpr int TICK_ID_WAITING_PLAYER = 0;
    static constexpr int TICK_ID_COUNT_DOWN_GO = 1;

    // Makes the controller of the room's game; null: an unknown game. The room's objects must have
    // been placed already.
    static std::unique_ptr<AbstractGameRoomController>
    GetFactory(const GameRoomParameters* parameters);

    explicit AbstractGameRoomController(const GameRoomParameters& parameters);
    virtual ~AbstractGameRoomController() = default;

    int gameRoomId() const { return _gameRoomId; }

    engine::Event<int, int> OnCountDown; // the TICK_ID, and the seconds left

    virtual bool CanPlayRoomMusic() const { return false; }
    virtual void PlayMusic() {} // called when the room is about to be shown

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) final;

protected:
    virtual void OnReceiveTrama(const Qelm_AbstractIncomingTrama& trama) = 0;
    virtual void OnGameRoomCountDown(const GameRoomCountDown& countDown);
    virtual void OnStartGame();
    bool gameOver() const { return _gameOver; } // the player has got the prize

private:
    void OnGameRoomPrize(const GameRoomPrizes& prize);
    void OnRewardPanelClose(Qelm_UI_AbstractElement&);
    void GoBackLater();
    void GoBack();

    int _gameRoomId;
    int _position = 8; // the player's rank; 1: the winner
    bool _gameOver = false;
};
