#pragma once

#include "data/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarSkeletonFactory.h"
#include "avatars/AvatarsManager.h"
#include "data/rooms/Matrix.h"
#include "engine/assets/Assets.h"
#include "engine/render/Model.h"
#include "offline/LocalMultiuser.h"
#include "offline/OfflineUser.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"

// A new room of the player's own, with the built-in server and the player's avatar in it.
class RoomTest : public DataTest {
protected:
    explicit RoomTest(int roomType = RoomInformation::Room) {
        EXPECT_TRUE(GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()));
        EXPECT_TRUE(GameData::bodyPartsCatalogManager().Initialize(
            LocalCatalogBodyParts::GetCatalogBodyParts()));
        EXPECT_TRUE(GameData::colorCatalog().Initialize(LocalCatalog::GetCatalogColors()));
        GameData::userInformation().userId = OfflineUser::Id();
        Qelm_Multiuser::Instance().SetInstanceMultiuser(&LocalMultiuser::Instance());

        RoomDataCatalog rooms;
        rooms.Initialize(LocalCatalog::GetCatalogRoomData());
        room = *rooms.GetItem(roomType);
        matrix.emplace(room.maxy, room.maxx, room.maxz);
        for (const RoomObjectData& each : room.objects) {
            Put(*each.objCat, each.position, each.flip);
        }
        avatars.emplace(container, *matrix, room.initialPosition);
    }

    void Put(ObjectCatalogItem& row, const Tile& at, FlipTypes flip = FlipTypes::G0) {
        EXPECT_TRUE(matrix->SetTiles(at, flip, "", row.tiles())) << row.namePrefab;
        if (!isShown) return;
        auto& model = world.System<engine::Assets>()
                          .Get<engine::Model>(row.namePrefab)
                          ->Instantiate(world, &container);
        model.SetPosition(Matrix::GetVector3FromTile(at));
        model.SetLocalEuler({0, float(FlipUtils::DEGREES[int(flip)]), 0});
    }
    void Put(std::string_view model, const Tile& at, FlipTypes flip = FlipTypes::G0) {
        Put(*GameData::objectCatalog().GetItemByPrefabName(model), at, flip);
    }

    AbstractAvatarController& Enter(const std::string& user, const Tile& at,
                                    int orientation = 5) {
        AvatarData data{.gridx = at.gridx,
                        .gridy = at.gridy,
                        .gridz = at.gridz,
                        .orientation = orientation};
        data.userInformation.userId = user;
        auto& skeleton = AvatarSkeletonFactory::Instance().GetSkeleton();
        if (isShown) skeleton.ApplySkin(GetDefaultSkin());
        skeleton.object().SetLocalScale(engine::Vec3(AvatarsManager::AvatarScale));
        return avatars->AddAvatar(data, skeleton, !matrix->IsMatrixZero(), room.idRoom,
                                  user == OfflineUser::Id());
    }

    void Run(float seconds) {
        for (float t = 0; t < seconds - 0.001f; t += 1 / 60.0f) {
            world.Step(1 / 60.0f);
        }
    }

    bool isShown = std::getenv("ROOM_PICTURES");
    engine::SceneObject& container = world.AddObject("container");
    RoomData room;
    std::optional<Matrix> matrix;
    std::optional<AvatarsManager> avatars;
};
