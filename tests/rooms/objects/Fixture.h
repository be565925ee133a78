#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/Fixture.h"
#include "data/rooms/Matrix.h"
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "offline/LocalMultiuser.h"
#include "rooms/Catalogs.h"
#include "rooms/objects/MaterialsManager.h"
#include "rooms/objects/ObjectsRoomManager.h"

#include <optional>

// A room of the player's own, with the catalogs and the server that come with the program.
class RoomContentsTest : public DataTest, public engine::Trackable {
protected:
    RoomContentsTest() {
        ReadCatalogs();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());
    }

    // Fills the room with what stands in a new one of this type.
    void Enter(int roomType) {
        const RoomData& data = *GameData::roomDataCatalog().GetItem(roomType);
        matrix.emplace(data.maxy, data.maxx, data.maxz);
        room.emplace(world.AddObject("objects"), *matrix, true,
                     ObjectsRoomManager::Select{this, &RoomContentsTest::Select});
        for (const RoomObjectData& object : data.objects) {
            EXPECT_TRUE(room->AddObject(object)) << object.objCat->namePrefab;
        }
        Load();
    }

    // Runs until every model has been loaded.
    void Load() {
        for (int frame = 0; frame < 8; ++frame) {
            world.System<engine::Assets>().Wait();
            world.Step(0.05f);
        }
    }

    void Select(ObjectRoomController& object) { selected = &object; }

    std::optional<Matrix> matrix;
    std::optional<ObjectsRoomManager> room;
    ObjectRoomController* selected = nullptr;
};
