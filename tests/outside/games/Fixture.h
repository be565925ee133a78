/*
 * Stands in for the game server: it registers itself as the multiuser instance, records the id of
 * each message the client sends and answers the request to join a room with a board of 10 by 10
 * tiles. Other messages go on to LocalMultiuser. After EnterGame a test runs the match itself by
 * delivering countdowns, tiles and results, and finds tiles through the ids that Id builds.
 */
#pragma once

#include "avatars/AvatarsManager.h"
#include "protocol/Deliver.h"
#include "protocol/gameRoom/GameRoom.h"
#include "protocol/room/JoinRoom.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/hud/Fixture.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "support/SilentServer.h"

// The player in the room of the tile game, with a server that lets the tests run the game.
class TileGameTest : public RoomHudTest, public SilentServer {
protected:
    static constexpr int Size = 10; // tiles along each side

    TileGameTest() { Qelm_Multiuser::Instance().SetInstanceMultiuser(this); }
    ~TileGameTest() override {
        // The fixture is about to be destroyed, so the global pointer must not keep pointing at
        // it.
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    }

    void EnterGame() { Enter(RoomInformation::TileGameRoom, TypeScene::GameRoom); }

    // Builds names such as "7,5". Tile objects, the game's tile data and the tests' messages all
    // use this form, so they must change together.
    static std::string Id(int x, int y) { return std::to_string(x) + "," + std::to_string(y); }
    engine::SceneObject& TileAt(int x, int y) {
        return room().objectsRoomManager()->GetObject(Id(x, y))->object();
    }

    // The other players in the room; set before EnterGame.
    std::vector<UserInformation> others;
    std::vector<std::string> asked;

    static void Count(int id, int seconds) { Deliver(IncomingGameRoomSecondsLeft({id, seconds})); }
    // Counts down to 0 inclusive: from 3 it delivers 3, 2, 1, 0 and lets four seconds pass.
    void CountDown(int id, int seconds) {
        for (; seconds >= 0; --seconds) {
            Count(id, seconds);
            Step(1);
        }
    }

private:
    void Send(const Qelm_AbstractTrama& trama) override {
        // Recorded before the branch, so that join requests are in the list too.
        asked.emplace_back(trama.TramaID());
        if (trama.TramaID() != OutputJoinRoomRequest::Id)
            return LocalMultiuser::Instance().Send(trama);
        JoinedRoom joined;
        joined.roomData = *GameData::roomDataCatalog().GetItem(RoomInformation::TileGameRoom);
        auto game = std::make_shared<TilesFloorParameters>();
        game->roomId = RoomInformation::TileGameRoom;
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName("GameRoomTile");
        for (int x = 0; x < Size; ++x) {
            for (int y = 0; y < Size; ++y) {
                RoomObjectData tile = RoomObjectData::OfNewObject(row, row.materialInstance);
                tile.idInstance = Id(x, y);
                // Tile 0,0 lies at 5, 6. The avatars below use the same offsets, so that their
                // coordinates are board coordinates.
                tile.position = {x + 5, y + 6, 1};
                joined.listObjects.push_back(std::move(tile));
                game->listTileData.push_back({Id(x, y)});
            }
        }
        // Names a tile that has no object in the room; the game must cope with it in each test.
        game->listTileData.push_back({"not here"});
        joined.gameRoomParameters = game;
        const auto add = [&](const UserInformation& user, int x, int y) {
            joined.listAvatars.push_back({user, x + 5, y + 6, 2});
        };
        add(GameData::userInformation(), 4, 4);
        for (int i = 0; i < static_cast<int>(others.size()); ++i) {
            // Spreads the others over the board, the first at 2,7 and the second at 5,1; the
            // remainder keeps them on it.
            add(others[i], (2 + i * 3) % Size, (7 + i * 4) % Size);
        }
        Deliver(IncomingJoinRoom(std::move(joined)));
    }
};
