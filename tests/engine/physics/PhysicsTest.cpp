/*
 * Casts rays at box and mesh colliders and checks what is hit, in what order and where, then
 * follows a trigger as a mover comes and goes. The ray tests do not step the world, so queries
 * must take in changes to objects by themselves. The trigger test does step it, because the zone's
 * Entered and Left calls come from there. NamesHit reduces a cast to the names of the objects hit,
 * which keeps the expectations short.
 */
#include "engine/physics/Physics.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"
#include "engine/render/Mesh.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;

namespace {

SceneObject& AddBox(World& world, const char* name, Vec3 position, Vec3 size = Vec3(1)) {
    SceneObject& object = world.AddObject(name);
    object.SetPosition(position);
    object.AddComponent<BoxCollider>().SetBox(Vec3(0), size);
    return object;
}

std::vector<std::string> NamesHit(World& world, const Ray& ray) {
    std::vector<std::string> names;
    for (const RayHit& hit : world.System<Physics>().RaycastAll(ray)) {
        names.push_back(hit.object->name());
    }
    return names;
}

// The direction has length 1 and the origin is 100 before z = 0, so a hit at z has the distance
// 100 + z.
constexpr Ray Forward{{0, 0, -100}, {0, 0, 1}};

} // namespace

TEST(Physics, HitsComeNearestFirstWithPointAndNormal) {
    World world;
    // The far box is added first, so the order below cannot come from the order of creation.
    AddBox(world, "far", {0, 0, 8});
    AddBox(world, "near", {0, 0, 2}, {1, 1, 2});
    AddBox(world, "beside", {3, 0, 4});
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre("near", "far"));

    const auto hit = world.System<Physics>().Raycast(Forward);
    ASSERT_TRUE(hit);
    // The near box is 2 deep around z = 2, so its front face is at 1.
    EXPECT_FLOAT_EQ(hit->distance, 101);
    EXPECT_NEAR(hit->point.z, 1, 1e-4);
    EXPECT_EQ(hit->normal, Vec3(0, 0, -1));
    EXPECT_FALSE(world.System<Physics>().Raycast(Forward, 50));
    EXPECT_FALSE(world.System<Physics>().Raycast({{0, 0, 2}, {0, 0, -1}})); // from inside
}

TEST(Physics, CollidersFollowTheirObjectsInTheSameFrame) {
    World world;
    SceneObject& shelf = world.AddObject("shelf");
    SceneObject& cup = AddBox(world, "cup", {5, 0, 0});
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre());
    cup.SetLocalPosition({0, 0, 0});
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre("cup"));
    shelf.SetLocalPosition({0, 5, 0});
    // SetParent keeps the local position: the cup goes up to y = 5 with the shelf, and the ray
    // misses it.
    cup.SetParent(&shelf);
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre());
    shelf.SetLocalPosition({0, 0, 0});
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre("cup"));
    shelf.SetActive(false);
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre());
    shelf.SetActive(true);
    cup.GetComponent<BoxCollider>()->SetBox({9, 0, 0}, Vec3(1));
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre());
    cup.DestroyNow();
    EXPECT_THAT(NamesHit(world, {{9, 0, -100}, {0, 0, 1}}), ElementsAre());
}

TEST(Physics, MeshesAreHitOnTheirTrianglesOnly) {
    World world;
    MeshData corner = BoxMesh({-2, 0, -0.1f}, {2, 4, 0.1f}); // two walls of an L
    const MeshData side = BoxMesh({-2, 0, -3}, {-1.8f, 4, 0});
    // The indices must be shifted before the vertices are appended below, since the shift is the
    // count of the first box's vertices alone.
    for (std::uint32_t index : side.indices) {
        corner.indices.push_back(index + std::uint32_t(corner.vertices.size()));
    }
    corner.vertices.insert(corner.vertices.end(), side.vertices.begin(), side.vertices.end());
    corner.parts.clear();

    SceneObject& walls = world.AddObject("walls");
    auto& collider = walls.AddComponent<MeshCollider>();
    EXPECT_THAT(NamesHit(world, Forward), ElementsAre());
    collider.SetMesh(std::make_shared<Mesh>(corner));
    // Scaling comes before turning: the long wall first grows to x from -4 to 4, then the turn
    // lays it along z. The short wall ends up between z = 3.6 and 4, reaching from x = 0 to -3.
    walls.SetLocalScale({2, 1, 1});
    walls.SetLocalEuler({0, 90, 0}); // the long wall now runs along z, at x = 0
    const auto hits = world.System<Physics>().RaycastAll({{-10, 1, 3.9f}, {1, 0, 0}});
    // The ray passes through several triangles of both walls, but one collider gives one hit, the
    // nearest.
    ASSERT_EQ(hits.size(), 1u);
    EXPECT_NEAR(hits[0].point.x, -3, 0.01f); // the short wall's end comes first
    EXPECT_NEAR(hits[0].normal.x, -1, 0.01f);
    // This ray goes through the box that encloses both walls but meets no triangle, so testing
    // bounds alone would report a hit.
    EXPECT_THAT(NamesHit(world, {{-2, 10, 0}, {0, -1, 0}}), ElementsAre()); // in the open corner
}

TEST(Physics, TriggersTellWhichMoversComeAndGo) {
    struct Zone : Component {
        std::vector<std::string> diary;

        void OnCreated() override {
            // The collider must already be on the object when the Zone is added; AddBox sees to
            // that.
            auto* collider = GetComponent<Collider>();
            collider->Entered += {this, &Zone::Enter};
            collider->Left += {this, &Zone::Leave};
        }
        void Enter(Collider& who) { diary.push_back("+" + who.object().name()); }
        void Leave(Collider& who) { diary.push_back("-" + who.object().name()); }
    };
    World world;
    SceneObject& area = AddBox(world, "area", {0, 0, 0}, {4, 1, 4});
    area.GetComponent<Collider>()->isTrigger = true;
    const auto& diary = area.AddComponent<Zone>().diary;
    AddBox(world, "stone", {0, 0, 0});
    SceneObject& walker = AddBox(world, "walker", {4, 0, 0});
    auto& mover = walker.AddComponent<Mover>();
    world.Step(0);
    // The stone lies in the area from the start but has no Mover, so it is not reported.
    EXPECT_THAT(diary, ElementsAre());

    mover.velocity = {-1, 0, 0};
    // The walker gets to x = 2, and its box from 1.5 to 2.5 overlaps the area, which ends at 2.
    // The two steps after it show that staying inside gives no second entry.
    world.Step(2);
    mover.velocity = {0, 0, 0};
    world.Step(0);
    world.Step(0);
    EXPECT_THAT(diary, ElementsAre("+walker"));
    walker.SetActive(false);
    world.Step(0);
    EXPECT_THAT(diary, ElementsAre("+walker", "-walker"));
    walker.SetActive(true);
    world.Step(0);
    walker.Destroy();
    world.Step(0);
    world.Step(0);
    // Switching the walker off counts as leaving, but destroying it does not: no second "-walker"
    // follows.
    EXPECT_THAT(diary, ElementsAre("+walker", "-walker", "+walker"));
}
