/*
 * Builds the state of a game room's game from the server's object. The room id decides the type:
 * only the tile-floor game has one, with a list of tiles that are read as records.
 */
#include "data/rooms/GameRoomParameters.h"

#include "data/RecordKeys.h"
#include "data/rooms/RoomInformation.h"

template<>
struct Describe<TilesFloorTileData> {
    static constexpr RecordInfo Info{
        .name = "TilesFloorTileData", .invalid = "Invalid idItem", .idKey = ""};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("state", r.state);
    }
};
DEFINE_RECORD(TilesFloorTileData);

std::shared_ptr<GameRoomParameters>
GameRoomParameters::GetFactoryFromTrama(const services::DataObject& object) {
    try {
        // Another game is an expected case, so it returns null without logging.
        if (object.GetInt("roomId") != RoomInformation::TileGameRoom) return nullptr;
        auto parameters = std::make_shared<TilesFloorParameters>();
        parameters->roomId = object.GetInt("roomId");
        parameters->gameState = object.GetInt("gameRoomState");
        parameters->gameSubState = object.GetInt("gameRoomSubState");
        // Without this object the state is still valid, with an empty tile list.
        if (const auto* tiles = object.GetObject("gameRoomParams")) {
            parameters->listTileData = ListFromTrama<TilesFloorTileData>(tiles->GetArray("tiles"));
        }
        return parameters;
    } catch (const std::exception&) {
        // The half-filled state is dropped, and the caller sees the same null as for another game.
        Qelm_DebugConsole::ErrorLog("GameRoomParameters:GetFactoryFromTrama", "Error");
        return nullptr;
    }
}
