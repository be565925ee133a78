#pragma once

#include "data/Record.h"

#include <memory>
#include <string>
#include <vector>

// A tile of the tile-floor game: which placed object it is, and its state.
struct TilesFloorTileData {
    enum class State { Idle, Safe, Unsafe, Fallen, Hole };

    std::string idInstance;
    State state = State::Idle;
};
RECORD(TilesFloorTileData);

// The state of the game in a game room.
struct GameRoomParameters {
    virtual ~GameRoomParameters() = default;

    int roomId = 0;
    int gameState = 0;
    int gameSubState = 0;

    // Null for a game that is not known.
    static std::shared_ptr<GameRoomParameters>
    GetFactoryFromTrama(const services::DataObject& object);
};

struct TilesFloorParameters : GameRoomParameters {
    std::vector<TilesFloorTileData> listTileData;
};
