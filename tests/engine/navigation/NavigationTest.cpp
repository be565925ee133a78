/*
 * Builds walkable meshes from small hand-made grounds and checks the paths found on them and the
 * agents that walk them. AddGround and Bay supply the geometry, while the fixture keeps one world
 * with its Navigation system, places agents and steps them until they have no path left. Expected
 * lengths and times follow from the layout of the ground, with a little room for the distance
 * agents keep from edges. The last tests use NavMesh alone, for saving, reading and empty results.
 */
#include "engine/navigation/Navigation.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavGround.h"
#include "engine/render/MeshRenderer.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

namespace {

// A rectangle of ground between two corners, which may slope along z.
void AddGround(NavGeometry& geometry, Vec3 a, Vec3 b) {
    // Indices count from the points already there, so several rectangles can share one geometry.
    const int first = int(geometry.points.size());
    geometry.points.insert(geometry.points.end(), {a, {a.x, b.y, b.z}, b, {b.x, a.y, a.z}});
    // With a below b in x and z this order makes both triangles face up, as needed to stand on
    // them; the last test turns them over.
    for (int corner : {0, 1, 2, 0, 2, 3}) {
        geometry.indices.push_back(first + corner);
    }
}

// A bay of ground around a gap: the way from one arm to the other leads round the back.
NavGeometry Bay() {
    NavGeometry bay;
    AddGround(bay, {-5, 0, 0}, {-1, 0, 10});
    AddGround(bay, {1, 0, 0}, {5, 0, 10});
    AddGround(bay, {-5, 0, 10}, {5, 1, 14}); // rising
    return bay;
}

class NavigationTest : public testing::Test {
protected:
    NavAgent& AddAgent(Vec3 position) {
        SceneObject& object = world.AddObject("walker");
        object.SetPosition(position);
        auto& agent = object.AddComponent<NavAgent>();
        agent.speed = 4;
        agent.angularSpeed = 800;
        return agent;
    }
    // Steps at 60 frames a second until no path is pending or left, and returns the time taken.
    // The limit of 60 seconds turns an agent that does not arrive into a failed check instead of
    // an endless loop. highest and fastest keep their values from one call to the next.
    float WalkToTheEnd(NavAgent& agent) {
        float seconds = 0;
        for (; seconds < 60 && (agent.isPathPending() || agent.hasPath()); seconds += 1 / 60.0f) {
            world.Step(1 / 60.0f);
            highest = std::max(highest, agent.object().position().y);
            fastest = std::max(fastest, glm::length(agent.velocity()));
        }
        return seconds;
    }

    World world;
    Navigation& navigation = world.System<Navigation>();
    float highest = 0, fastest = 0;
};

} // namespace

TEST_F(NavigationTest, AgentsWalkRoundGapsWithSpeedAndAcceleration) {
    navigation.SetMesh(NavMesh::Build(Bay()));
    NavAgent& agent = AddAgent({-3, 0, 2});
    agent.SetDestination({3, 0, 2});
    // The way leads round the gap's corners at z = 10: about 8.25 + 2 + 8.25 = 18.5, while the
    // straight line is 6.
    EXPECT_GT(agent.remainingDistance(), 17);
    world.Step(0.25f);
    // A speed of 2 after a quarter second means an acceleration of 8, so the full speed of 4 takes
    // half a second.
    EXPECT_FLOAT_EQ(glm::length(agent.velocity()), 2);
    const float seconds = WalkToTheEnd(agent);
    EXPECT_NEAR(seconds, 18.5f / 4 + 0.25f, 0.5f);
    EXPECT_NEAR(fastest, 4, 1e-3f);
    EXPECT_GT(highest, 0.02f); // over the rising ground
    EXPECT_LT(highest, 0.3f);
    EXPECT_NEAR(glm::distance(agent.object().position(), Vec3(3, 0, 2)), 0, 0.03f);
    EXPECT_NEAR(agent.object().forward().z, -1, 0.05f);
    EXPECT_EQ(agent.velocity(), Vec3(0));
}

TEST_F(NavigationTest, ADestinationWaitsForTheGroundAndOutOfReachIsAsNearAsPossible) {
    NavAgent& agent = AddAgent({-3, 0.3f, 2});
    agent.SetDestination({0.3f, 0, 5}); // in the gap
    EXPECT_TRUE(agent.isPathPending());
    navigation.Build(Bay(), {}, {&navigation, &Navigation::SetMesh});
    // A step of no length lets the finished mesh be handed over without moving the world's time
    // on.
    while (!navigation.mesh()) {
        world.Step(0);
    }
    WalkToTheEnd(agent);
    // The far arm's edge at x = 1 is nearer to 0.3 than the near arm's at -1, so the agent goes
    // all the way round and stops about 0.2 inside that edge.
    EXPECT_NEAR(agent.object().position().x, 1.2f, 0.15f);
    EXPECT_NEAR(agent.object().position().y, 0, 0.03f);

    NavGeometry islands;
    AddGround(islands, {-5, 0, 0}, {0, 0, 5});
    AddGround(islands, {2, 0, 0}, {9, 0, 5});
    navigation.SetMesh(NavMesh::Build(islands));
    agent.object().SetPosition({-4, 0, 2});
    agent.SetDestination({5, 0, 2});
    WalkToTheEnd(agent);
    // No way leads to the second island, so the walk ends at the edge of the first, x = 0, less
    // the same margin.
    EXPECT_NEAR(agent.object().position().x, -0.2f, 0.15f);
}

TEST_F(NavigationTest, WaysToTheEdgeOfHillsHaveAnEnd) {
    NavGeometry hills;
    for (int z = 0; z < 20; ++z) {
        // A strip ends at the height where the next begins, so the ground has no steps.
        AddGround(hills, {-5, std::sin(z) / 3, z}, {5, std::sin(z + 1) / 3, z + 1});
    }
    navigation.SetMesh(NavMesh::Build(hills));
    NavAgent& agent = AddAgent({0, 0, 10});
    for (const int z : {1, 5, 9}) {
        // x = 6 lies beyond the ground, which ends at 5. The agent must settle for a point near
        // the edge and then drop its path.
        agent.SetDestination({6, 0, z});
        EXPECT_LT(WalkToTheEnd(agent), 5) << z;
    }
}

TEST_F(NavigationTest, WhoeverIsMovedAwayFindsANewWay) {
    navigation.SetMesh(NavMesh::Build(Bay()));
    NavAgent& agent = AddAgent({-3, 0, 2});
    agent.SetDestination({-3, 0, 8});
    world.Step(0.1f);
    agent.object().SetPosition({3, 0, 2});
    world.Step(0.1f);
    // A straight line from the new place to the destination is about 8.5 long, so more than 10
    // shows that the way was searched again from there, round the gap.
    EXPECT_GT(agent.remainingDistance(), 10);
    agent.Stop();
    EXPECT_FALSE(agent.hasPath());
    EXPECT_EQ(agent.velocity(), Vec3(0));
}

TEST_F(NavigationTest, WhatIsDrawnIsGroundAndObstacle) {
    SceneObject& park = world.AddObject("park");
    const auto add = [&](Vec3 min, Vec3 max) {
        auto& renderer = park.AddChild("part").AddComponent<MeshRenderer>();
        renderer.SetMesh(std::make_shared<Mesh>(BoxMesh(min, max)));
    };
    add({-10, -1, -10}, {10, 0, 10});
    add({-1, 0, -6}, {1, 2, 6});   // a hedge
    add({3, 0, -9}, {4, 0.1f, 9}); // a kerb
    park.AddComponent<NavGround>();
    while (!navigation.mesh()) {
        world.Step(0);
    }
    const auto way = navigation.mesh()->FindPath({-5, 0, 0}, {8, 0, 0});
    float highest = 0, widest = 0;
    for (const Vec3& corner : way) {
        highest = std::max(highest, corner.y);
        widest = std::max(widest, std::abs(corner.z));
    }
    // The hedge ends at z = 6 and is passed with some clearance. Going round the kerb as well
    // would have led beyond 9, so the kerb is stepped over.
    EXPECT_NEAR(widest, 6.25f, 0.2f);
    EXPECT_LT(highest, 0.15f);
    park.SetActive(false);
    EXPECT_FALSE(navigation.mesh());
}

TEST(NavMesh, ComesBackFromItsFileAsItWas) {
    const auto built = NavMesh::Build(Bay());
    auto bytes = built->Save();
    const auto read = NavMesh::Read(bytes);
    // Equal paths stand in for equal meshes: the way round the gap needs both arms and the ground
    // behind them.
    EXPECT_EQ(read->FindPath({-3, 0, 2}, {3, 0, 2}), built->FindPath({-3, 0, 2}, {3, 0, 2}));
    for (const std::size_t length : {std::size_t(0), std::size_t(20), bytes.size()}) {
        bytes.resize(length);
        if (length > 20) bytes[0] ^= 1;
        EXPECT_THROW(NavMesh::Read(bytes), std::runtime_error) << length;
    }
}

TEST(NavMesh, NothingToStandOnGivesNoMesh) {
    EXPECT_EQ(NavMesh::Build({}), nullptr);
    NavGeometry upsideDown;
    AddGround(upsideDown, {0, 0, 0}, {5, 0, 5});
    // Swapping two corners of a triangle reverses its winding, so both now face down and offer
    // nothing to stand on.
    std::swap(upsideDown.indices[1], upsideDown.indices[2]);
    std::swap(upsideDown.indices[4], upsideDown.indices[5]);
    EXPECT_EQ(NavMesh::Build(upsideDown), nullptr);
}
