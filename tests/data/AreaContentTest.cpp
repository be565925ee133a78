/*
 * Loads the model of each listed area and checks that a player can walk through it and that the
 * drops have their places. The navigation mesh is built from the geometry below "Ground" alone,
 * and paths are searched on it from one start to each goal. Another area needs only another row in
 * the table at the end.
 */
#include "engine/assets/Assets.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/navigation/NavGround.h"
#include "engine/render/Model.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Area {
    const char* key;
    Vec3 start;
    std::vector<Vec3> goals;
    std::vector<std::pair<const char*, int>> places; // groups of drops, and the last one's number
};

} // namespace

class AreaContent : public testing::TestWithParam<Area> {};

// `start` is where the room's data puts a player who enters; the places of drops are numbered as in
// the server's tables.
TEST_P(AreaContent, LeadsFromTheStartToEveryAttraction) {
    World world;
    const auto model = world.System<Assets>().Get<Model>(GetParam().key);
    ASSERT_TRUE(model);
    const SceneObject& area = model->Instantiate(world);
    const auto ground = NavMesh::Build(GeometryBelow(*area.FindPath("Ground")));
    ASSERT_TRUE(ground);
    for (const Vec3& goal : GetParam().goals) {
        const auto way = ground->FindPath(GetParam().start, goal);
        // Ends the test on an empty path, because way.back() needs a point.
        ASSERT_FALSE(way.empty());
        // A path may stop short of its goal, so its end is measured too, height included.
        EXPECT_LT(glm::distance(way.back(), goal), 1.5f) << goal.x << " " << goal.z;
    }
    for (const auto& [group, last] : GetParam().places) {
        const SceneObject* places = area.FindPath(group);
        ASSERT_TRUE(places);
        // `last` is included, so {"dropChest", 29} asks for 30 places, dropChest_0 to
        // dropChest_29.
        for (int i = 0; i <= last; ++i)
            EXPECT_TRUE(places->FindPath(std::string(group) + "_" + std::to_string(i))) << i;
    }
}

INSTANTIATE_TEST_SUITE_P(
    All, AreaContent,
    testing::Values(Area{"Outside_1000",
                         {-14.5f, 2.5f, 0},
                         {{-3, 2.5f, 3.6f}, {10, 2.5f, -1}, {-14.5f, 2.9f, 14.5f}, {3, 2.5f, 20}},
                         {{"dropChest", 29}, {"dropSeasonal", 20}, {"dropSecondSeasonal", 18}}},
                    Area{"Outside_1001",
                         {33.9f, 4.53f, 51.5f},
                         {{5, 7.2f, 62.7f}, {6, 3.7f, 3}, {-18, 5.8f, 46}, {3.38f, 7.2f, 62.15f}},
                         {{"dropChest", 43}, {"dropSeasonal", 42}, {"dropSecondSeasonal", 39}}}));
