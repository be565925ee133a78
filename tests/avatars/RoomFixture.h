/*
 * Sets up what the avatar tests in a room share: filled catalogs, the local server, and a room
 * with its matrix, objects and avatars. The constructor builds these in the order in which they
 * depend on each other, and the members are destroyed in reverse, so the managers go before the
 * matrix they were given. Tests then add furniture with Put and people with Enter, and let time
 * pass with Run.
 */
#pragma once

#include "data/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarSkeletonFactory.h"
#include "avatars/AvatarsManager.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/rooms/Matrix.h"
#include "data/rooms/RoomData.h"
#include "data/rooms/RoomInformation.h"
#include "engine/assets/Assets.h"
#include "offline/LocalMultiuser.h"
#include "offline/OfflineUser.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "rooms/objects/ObjectsRoomManager.h"

// A room furnished like a new one, the built-in server, and the avatars that a test lets in.
class AvatarsInRoomTest : public DataTest {
protected:
    explicit AvatarsInRoomTest(int roomType = RoomInformation::Room) {
        // EXPECT and not ASSERT, because ASSERT returns from the function, which a constructor
        // does not permit.
        EXPECT_TRUE(GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()));
        EXPECT_TRUE(GameData::bodyPartsCatalogManager().Initialize(
            LocalCatalogBodyParts::GetCatalogBodyParts()));
        EXPECT_TRUE(GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors()));
        GameData::userInformation().userId = OfflineUser::Id();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());

        RoomDataCatalog rooms;
        rooms.Initialize(LocalCatalog::GetCatalogRoomData());
        // Copied, since the catalog it comes from is gone when the constructor ends.
        room = *rooms.GetItem(roomType);
        // The order is y, x, z, not x, y, z.
        matrix.emplace(room.maxy, room.maxx, room.maxz);
        objects.emplace(container, *matrix, true, nullptr);
        for (const RoomObjectData& each : room.objects) {
            EXPECT_TRUE(objects->AddObject(each));
        }
        avatars.emplace(container, *matrix, room.initialPosition);
    }

    ObjectRoomController& Put(std::string_view model, const Tile& at,
                              FlipTypes flip = FlipTypes::G0) {
        ObjectCatalogItem& row = *GameData::objectCatalog().GetItemByPrefabName(model);
        RoomObjectData data = RoomObjectData::OfNewObject(row, row.materialInstance);
        // The model's name serves as the id, so putting the same model twice gives both objects
        // one id.
        data.idInstance = model;
        data.position = at;
        data.flip = flip;
        ObjectRoomController* object = objects->AddObject(data);
        // A reference cannot say that there was no room, so the test is stopped with an exception.
        if (!object) throw std::runtime_error("no room for " + std::string(model));
        return *object;
    }

    AbstractAvatarController& Enter(const std::string& user, const Tile& at) {
        AvatarData data{.gridx = at.gridx, .gridy = at.gridy, .gridz = at.gridz};
        data.userInformation.userId = user;
        data.positionOutside = room.initialPositionOutside;
        auto& skeleton = AvatarSkeletonFactory::Instance().GetSkeleton();
        skeleton.object().SetLocalScale(engine::Vec3(AvatarsManager::AvatarScale));
        // The last argument marks the player's own avatar, recognised by the offline user's id.
        return avatars->AddAvatar(data, skeleton, !matrix->IsMatrixZero(), room.idRoom,
                                  user == OfflineUser::Id());
    }

    void Run(float seconds) {
        // The margin absorbs rounding in the summed steps: 0.6 seconds are 36 steps, and without
        // it a sum slightly below 0.6 would add a 37th.
        for (float t = 0; t < seconds - 0.001f; t += 1 / 60.0f) {
            // Loading is finished before each step, so it takes no simulated time and the tests'
            // timing does not depend on the disk.
            world.System<engine::Assets>().Wait();
            world.Step(1 / 60.0f);
        }
    }

    engine::SceneObject& container = world.AddObject("container");
    RoomData room;
    std::optional<Matrix> matrix;
    std::optional<ObjectsRoomManager> objects;
    std::optional<AvatarsManager> avatars;
};
