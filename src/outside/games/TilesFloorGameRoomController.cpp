/*
 * Plays the client's side of the falling tile game: the server's messages decide the rounds, and
 * countdown ticks time what happens around them. The constructor attaches a controller to each
 * placed tile it finds. The message with the safe tiles starts a round and gives the tiles their
 * states, a tick warns of the unsafe ones, and the message with the losers drops them. A later
 * tick raises them again. Warning, fall and repair pick their tiles by the state that an earlier
 * step left.
 */
#include "outside/games/TilesFloorGameRoomController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "engine/core/Random.h"
#include "engine/core/Tween.h"
#include "outside/games/UI_GameRoomManager.h"
#include "protocol/gameRoom/GameRoom.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

using enum AUDIO_CLIPS;
using State = TilesFloorTileData::State;

static constexpr std::string_view RoundWins = "amountGameRoomTilesRoundWins";
static constexpr int RoundWinsToKnowTheGame = 3;
static constexpr int FlashesOfWarning = 4;

// Null when the user has left.
static AbstractAvatarController* Avatar(const std::string& userId) {
    return CurrentRoom::Instance()->avatarsManager()->GetAvatar(userId);
}

TilesFloorGameRoomController::TilesFloorGameRoomController(const TilesFloorParameters& parameters)
    : AbstractGameRoomController(parameters) {
    const ObjectsRoomManager& objects = *CurrentRoom::Instance()->objectsRoomManager();
    for (std::size_t i = 0; i < parameters.listTileData.size(); ++i) {
        const TilesFloorTileData& tile = parameters.listTileData[i];
        ObjectRoomController* object = objects.GetObject(tile.idInstance);
        // A tile whose object isn't in the room is left out of the list. The others keep their
        // index in the data: with tile 1 missing, the numbers are 0, 2, 3.
        if (!object) continue;
        auto& controller = object->object().AddComponent<TilesFloorTileController>();
        controller.SetTileData(static_cast<int>(i), tile, *object);
        _listTileController.emplace_back(&controller);
    }
    Qelm_Multiuser::Instance().Suscribe(
        this,
        {IncomingGameRoomSafeTiles::Id, IncomingGameRoomListLoosers::Id,
         IncomingGameRoomUserLoose::Id, IncomingGameRoomWinner::Id, IncomingUserEnterRoom::Id});
}

void TilesFloorGameRoomController::OnReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (const auto* tiles = trama.As<IncomingGameRoomSafeTiles>()) {
        StartRound(*tiles);
    } else if (const auto* loosers = trama.As<IncomingGameRoomListLoosers>()) {
        EndRound(*loosers);
    } else if (const auto* looser = trama.As<IncomingGameRoomUserLoose>()) {
        if (auto* avatar = Avatar(looser->userId)) avatar->Fall(-10, 1.5f, 0.3f);
    } else if (const auto* winner = trama.As<IncomingGameRoomWinner>()) {
        if (auto* avatar = Avatar(winner->userId)) avatar->Victory();
    } else if (trama.TramaID() == IncomingUserEnterRoom::Id) {
        PlaySound(GAME_ROOM_TILE_ENTER_USER);
    }
}

// --- Countdowns ---

void TilesFloorGameRoomController::OnGameRoomCountDown(const GameRoomCountDown& countDown) {
    AbstractGameRoomController::OnGameRoomCountDown(countDown);
    const auto [id, seconds] = countDown;
    const bool isNextRound = id == TICK_ID_NEXT_ROUND;
    // Raising a tile takes at most about 2 seconds, a delay of up to 1 and a movement of 1. Begun
    // at 6, the floor is whole again at about 4, before the sounds at 3, 2 and 1.
    if (isNextRound && seconds == 6) RestoreTiles();
    if ((isNextRound || id == TICK_ID_COUNT_DOWN_GO) && seconds >= 1 && seconds <= 3)
        PlaySound(GAME_ROOM_COUNT_DOWN);
    if (isNextRound && seconds == 0) ShowHint();
    // The flashing would last 4 seconds, longer than the 3 that remain; the fall cuts it short.
    if (id == TICK_ID_ROUND && seconds == 3) WarnOfUnsafeTiles();
}

void TilesFloorGameRoomController::OnStartGame() {
    AbstractGameRoomController::OnStartGame();
    ShowHint();
}

void TilesFloorGameRoomController::ShowHint() {
    // EndRound raises this count and it is kept between games: the hint appears with 0, 1 or 2
    // rounds won, and no longer from 3 on.
    if (Qelm_PersistentDataManager::GetInteger(RoundWins) >= RoundWinsToKnowTheGame) return;
    auto* overlay = dynamic_cast<UI_GameRoomManager*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::GAME_ROOM_UI));
    if (overlay)
        overlay->ShowFTUEText(Qelm_Language::GetTextByKey("gameRoomLabel.standOnGreenTile"));
}

// --- Rounds ---

void TilesFloorGameRoomController::StartRound(const GameRoomTiles& tiles) {
    static constexpr AUDIO_CLIPS music[] = {GAME_ROOM_TILE_MUSIC1, GAME_ROOM_TILE_MUSIC2,
                                            GAME_ROOM_TILE_MUSIC3};
    // Kept in a member because EndRound has to fade out the same clip.
    _currentMusic = music[engine::RandomIndex(std::size(music))];
    PlaySound(_currentMusic);
    // During a round a tap only makes the player run: it selects nobody.
    _hold = CurrentRoom::Instance()->GetCameraSystem()->canSelectUser.Hold();

    const auto isAmong = [](const auto& list, const std::string& idInstance) {
        return std::ranges::find(list, idInstance, &TilesFloorTileData::idInstance) != list.end();
    };
    for (const auto& tile : _listTileController) {
        if (!tile) continue;
        // A tile in both lists counts as safe, since that list is asked first. A tile in neither
        // is unsafe and falls at the end of the round.
        if (isAmong(tiles.listTileData, tile->GetIdInstance())) {
            tile->SetStateSafe();
        } else if (isAmong(tiles.listHoleData, tile->GetIdInstance())) {
            tile->SetStateHole();
        } else {
            tile->SetStateNotSafe();
        }
    }
}

void TilesFloorGameRoomController::WarnOfUnsafeTiles() {
    for (const auto& tile : _listTileController) {
        if (tile && tile->GetState() == State::Unsafe) tile->UrgentTile(FlashesOfWarning);
    }
    PlaySound(GAME_ROOM_TILE_WARNING);
}

void TilesFloorGameRoomController::EndRound(const GameRoomLoosers& loosers) {
    // Lets taps select players again; the hold taken in StartRound would otherwise outlast the
    // round.
    _hold.reset();
    for (const auto& tile : _listTileController) {
        if (tile && tile->GetState() == State::Unsafe) tile->Fall();
    }
    AudioManager::Instance().FadeOut(_currentMusic, 1, false);
    PlaySoundLater(GAME_ROOM_TILE_FLOOR_FALL, 0.4f);

    for (const std::string& userId : loosers.listUsersId) {
        // RandomIndex(3) gives 0, 1 or 2, so the depth is 8, 9 or 10 and varies between the
        // players.
        const auto depth = static_cast<float>(8 + engine::RandomIndex(3));
        if (auto* avatar = Avatar(userId))
            avatar->Fall(-depth, 1, engine::RandomBetween(0.8f, 0.9f));
    }
    // A round counts as won when the player's own id is missing from the losers, so an empty list
    // is a win too.
    if (!std::ranges::count(loosers.listUsersId, GameData::userInformation().userId)) {
        Qelm_PersistentDataManager::SaveInteger(
            RoundWins, Qelm_PersistentDataManager::GetInteger(RoundWins) + 1);
    }
}

void TilesFloorGameRoomController::RestoreTiles() {
    for (const auto& tile : _listTileController) {
        // Holes have opened without ever being Fallen, so both states are asked for. A safe tile
        // didn't move: it keeps its state and look until the next StartRound.
        if (tile && (tile->GetState() == State::Fallen || tile->GetState() == State::Hole))
            tile->RestorePosition();
    }
    PlaySoundLater(GAME_ROOM_TILE_FLOOR_RESTORE, 1);
}

// --- Sound ---

void TilesFloorGameRoomController::PlayMusic() {
    // This doesn't go through PlaySound, so gameOver doesn't silence it.
    AudioManager::Instance().Play(GAME_ROOM_TILE_WAIT);
}

void TilesFloorGameRoomController::PlaySound(AUDIO_CLIPS sound) const {
    if (!gameOver()) AudioManager::Instance().Play(sound);
}

void TilesFloorGameRoomController::PlaySoundLater(AUDIO_CLIPS sound, float seconds) {
    // gameOver is asked when the delay is over, not now, so a sound ordered before the end of the
    // game stays silent after it.
    engine::CallLater(*this, seconds, {this, [this, sound] { PlaySound(sound); }});
}
