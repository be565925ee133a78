#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/GameRoomParameters.h"
#include "engine/core/Callback.h"

#include <memory>

class Qelm_UI_AbstractElement;
struct GameRoomCountDown;
struct GameRoomPrizes;

// The party game of a game room. The server runs it: it counts down, says who is out and who has
// won, and in the end gives everybody a prize, after which the way leads back to the hub. How the
// rounds look is up to the class of each game.
class AbstractGameRoomController : public engine::Trackable, public IReceiveTrama {
public:
    // The countdowns that all games share; each may have others.
    static constexpr int TICK_ID_WAITING_PLAYER = 0;
    static constexpr int TICK_ID_COUNT_DOWN_GO = 1;

    // Null for a game that is not known. The room's objects must be there.
    static std::unique_ptr<AbstractGameRoomController>
    GetFactory(const GameRoomParameters* parameters);

    explicit AbstractGameRoomController(const GameRoomParameters& parameters);
    virtual ~AbstractGameRoomController() = default;

    int gameRoomId() const { return _gameRoomId; }

    engine::Event<int, int> OnCountDown; // which one, and the seconds left

    virtual bool CanPlayRoomMusic() const { return false; }
    virtual void PlayMusic() {} // when the room is about to be shown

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
    int _position = 8; // the place reached
    bool _gameOver = false;
};
