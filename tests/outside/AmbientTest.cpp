/*
 * Runs the bird flock and the forest's slow zone in bare worlds built from scene text, with no
 * room around them. Pass moves time on in fiftieths of a second, so a test places objects, lets
 * time pass and reads positions or speeds. Release builds the scene that both bird tests share,
 * with the bird 30 units beside the tower that it circles or flies home to.
 */
#include "outside/Bird_flock.h"
#include "outside/ForestSlowAvatarSpeed.h"

#include "engine/core/World.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Mover.h"
#include "engine/scene/SceneFile.h"

#include <gtest/gtest.h>

using namespace engine;

static void Pass(World& world, float seconds) {
    for (float t = 0; t < seconds; t += 1 / 50.0f) {
        world.Step(1 / 50.0f);
    }
}

// The tower goes in first, since the bird refers to it by name for both of its targets. The
// settings are pasted in as attributes of Bird_flock, so they must be written as name='value'
// pairs.
static SceneObject& Release(World& world, const std::string& settings) {
    InstantiateText(world, "<object name='tower' position='0 15 0'/>");
    return InstantiateText(world, "<object position='30 15 0'><Animator/><Mover/><Bird_flock "
                                  "flyingTarget='tower' homeTarget='tower' " +
                                      settings + "/></object>");
}

TEST(BirdFlock, StaysAroundItsPlace) {
    World world;
    SceneObject& bird = Release(world, "radiusMinMax='5 15' yMinMax='0 30' delayStart='2'");
    // Still inside the 2 seconds of delayStart, so the bird has not left its start.
    Pass(world, 1.9f);
    EXPECT_EQ(bird.position(), Vec3(30, 15, 0));
    Pass(world, 20);
    Vec3 before = bird.position();
    for (int i = 0; i < 600; ++i) {
        Pass(world, 0.1f);
        const Vec3 now = bird.position();
        EXPECT_LT(glm::length(now), 65) << "it has 5 seconds before it looks back, and a turn";
        EXPECT_GE(now.y, 0);
        EXPECT_LE(now.y, 30);
        EXPECT_GT(glm::distance(now, before), 0.2f) << "it never stands in the air";
        before = now;
    }
}

TEST(BirdFlock, FliesHomeAndSits) {
    World world;
    SceneObject& bird =
        Release(world, "returnToBase='true' randomBaseOffset='0' yMinMax='-100 130'");
    Pass(world, 40);
    const Vec3 seat = bird.position();
    EXPECT_LT(glm::distance(seat, Vec3(0, 15, 0)), 2.1f);
    Pass(world, 5);
    // An exact match, because a bird that sits must not even drift.
    EXPECT_EQ(bird.position(), seat);
}

TEST(ForestSlowAvatarSpeed, SlowsWhoeverWalksThrough) {
    World world;
    InstantiateText(world,
                    "<object><BoxCollider isTrigger='true'/><ForestSlowAvatarSpeed/></object>");
    SceneObject& walker =
        InstantiateText(world, "<object position='5 0 0'><BoxCollider/><Mover/></object>");
    auto& agent = walker.AddComponent<NavAgent>();
    const auto speedAt = [&](float x) {
        walker.SetPosition({x, 0, 0});
        Pass(world, 0.1f);
        return agent.speed;
    };
    EXPECT_EQ(speedAt(5), 3.5f);
    EXPECT_EQ(speedAt(0), 3);
    // Leaving sets 8, not the 3.5 that the agent had before it came in.
    EXPECT_EQ(speedAt(-5), 8);
}
