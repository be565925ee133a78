/*
 * Checks the look of walking and sitting in a room without going through taps: paths are found
 * here and sent straight to the server. One test measures the pace of the body and the hold of the
 * feet, frame by frame. The other is for the eye: it seats guests on the furniture of the
 * catalogue that has seats and saves a picture of each piece. It changes the same room over and
 * over, so each round has to clear away what it put there.
 */
#include "avatars/RoomFixture.h"

#include "data/rooms/Pathfinding.h"
#include "data/rooms/TileManager.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"
#include "protocol/avatar/Actions.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/RoomUsers.h"
#include "support/Graphics.h"

using engine::Vec3;

class Walking : public RoomTest {
protected:
    void WalkTo(const Tile& to) {
        // The path starts from the cell in the avatar's data. An empty path fails the test and is
        // not sent.
        const AvatarData& at = me.avatarData();
        const auto path = Pathfinding::FindPath(at.gridx, at.gridy, at.gridz, to.gridx, to.gridy,
                                                to.gridz, *matrix);
        ASSERT_FALSE(path.empty());
        Qelm_Multiuser::Instance().Send(OutputWalkAvatars({OfflineUser::Id(), path}));
    }
    void Shoot(const std::string& name) {
        // Assets that are still loading would be missing from the picture. The step of zero
        // seconds updates the world without moving the poses on.
        world.System<engine::Assets>().Wait();
        world.Step(0);
        engine::RenderTarget target(800, 600);
        world.System<engine::Screen>().Draw(target);
        target.Resolve();
        // ROOM_PICTURES must be set here, because a string can't be made from a null pointer.
        engine::SavePng(target.Read(), std::string(std::getenv("ROOM_PICTURES")) + "/" + name);
    }

    AbstractAvatarController& me = Enter(OfflineUser::Id(), {6, 5, 2});
};

// As the player sees it: an even pace over all cells, on feet that stay where they stand.
TEST_F(Walking, GoesSmoothlyOnFeetThatDoNotSlide) {
    WalkTo({14, 5, 2});
    Run(0.9f);
    const engine::SceneObject* feet[] = {me.object().FindBelow("Foot_L"),
                                         me.object().FindBelow("Foot_R")};
    const auto places = [&] {
        return std::array{me.object().position(), feet[0]->position(), feet[1]->position()};
    };
    constexpr int frames = 60;
    int planted = 0;
    for (int frame = 0; frame < frames; ++frame) {
        const auto before = places();
        world.Step(1 / 60.0f);
        const auto now = places();
        EXPECT_NEAR(glm::distance(before[0], now[0]) * 60, 0.5f / 0.3f, 0.1f) << frame;
        // One foot must hold still along z, the direction of this walk, in more than half of the
        // frames.
        planted += std::min(glm::distance(before[1].z, now[1].z),
                            glm::distance(before[2].z, now[2].z)) < 0.002f;
    }
    EXPECT_GT(planted, frames / 2);
}

// For a look at it: ROOM_PICTURES=folder.
TEST_F(Walking, Pictures) {
    if (!isShown) GTEST_SKIP();
    TestDevice();
    world.System<engine::Screen>().SetSize({800, 600});
    world.System<engine::Stage>();
    auto& eye = world.AddObject("camera");
    // The eye is moved back 30 units along its own line of sight, so the point (2.75, 0.6, 3.5)
    // stays in the middle of the picture. The narrow angle makes up for the distance and keeps the
    // lines nearly parallel.
    eye.SetPosition(Vec3(2.75f, 0.6f, 3.5f) -
                    engine::RotationFromEuler({30, -45, 0}) * Vec3(0, 0, 30));
    eye.SetLocalEuler({30, -45, 0});
    auto& camera = eye.AddComponent<engine::Camera>();
    camera.fieldOfView = 12;
    camera.clear = engine::CameraClear::Color;
    camera.background = {0.95f, 0.9f, 0.85f, 1};
    int index = 100;
    for (ObjectCatalogItem* row : GameData::objectCatalog().rows()) {
        const bool isSeat = std::ranges::any_of(row->tiles(), [](const Tile& tile) {
            return TileManager::IsTileSittable(tile.type);
        });
        if (!isSeat) continue;
        // The index grows only with each picture, so successive seats go through the four
        // directions: 100 gives 0, 101 gives 1, 104 gives 0 again.
        const auto flip = static_cast<FlipTypes>(index % 4);
        const RoomObjectData placed{.objCat = row, .position = {7, 7, 2}, .flip = flip};
        Put(*row, placed.position, flip);
        for (int x = 3; x < 12; ++x) {
            for (int y = 3; y < 12; ++y) {
                if (!matrix->GetSitableTileAround(x, y, 2)) continue;
                // The name comes from the cell, 708 for x = 7 and y = 8, so the loop below can
                // form it again without a list.
                const std::string user = "guest" + std::to_string(100 * x + y);
                Enter(user, {x, y, 2});
                avatars->SetSeat(user, "", 0);
            }
        }
        Run(1.5f);
        Shoot("seat" + std::to_string(index++) + row->namePrefab + ".png");
        for (int x = 3; x < 12; ++x)
            for (int y = 3; y < 12; ++y)
                avatars->RemoveAvatar("guest" + std::to_string(100 * x + y));
        // The cells and the object are cleared separately: without the first the next piece would
        // find old seats in the matrix, without the second the old piece would stay in the
        // picture.
        matrix->CleanObjectsCells(placed, row->tiles());
        container.FindPath(row->namePrefab)->DestroyNow();
    }
}
