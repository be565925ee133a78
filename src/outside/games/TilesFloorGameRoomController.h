#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "outside/games/AbstractGameRoomController.h"
#include "outside/games/TilesFloorTileController.h"
#include "rooms/scene/Permission.h"

#include <string>
#include <vector>

struct GameRoomLoosers;
struct GameRoomTiles;

// The last player standing wins. In each round the server names the safe tiles, and some that open
// at once. At the end of the round all other tiles fall, and the server names the players who fall
// with them.
class TilesFloorGameRoomController final : public AbstractGameRoomController {
public:
    // The countdowns that only this game has.
    static constexpr int TICK_ID_ROUND = 1000;      // until the tiles fall
    static constexpr int TICK_ID_NEXT_ROUND = 1001; // until there are safe tiles again

    explicit TilesFloorGameRoomController(const TilesFloorParameters& parameters);

    void PlayMusic() override;

protected:
    void OnReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    void OnGameRoomCountDown(const GameRoomCountDown& countDown) override;
    void OnStartGame() override;

private:
    void StartRound(const GameRoomTiles& tiles);
    void EndRound(const GameRoomLoosers& loosers);
    void WarnOfUnsafeTiles();
    void RestoreTiles();
    static void ShowHint();

    // These play nothing once the player has the prize.
    void PlaySound(AUDIO_CLIPS sound) const;
    void PlaySoundLater(AUDIO_CLIPS sound, float seconds);

    std::vector<engine::Ref<TilesFloorTileController>> _listTileController;
    AUDIO_CLIPS _currentMusic = AUDIO_CLIPS::GAME_ROOM_TILE_MUSIC1;
    Permission::Holding _hold; // taps select no player while a round runs
};
