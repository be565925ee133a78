/*
 * Builds scenes from text, lets Stage collect a camera's draw list and checks its items, shades
 * and sprites. Seen is the way in for every test: it finds the camera by name and returns a fresh
 * list. Tests about movement change an object, step the world and collect again, because the
 * outcome depends on what happened over the frames before.
 */
#include "engine/render/Stage.h"

#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/SceneFile.h"

#include <gtest/gtest.h>

using namespace engine;

// All tests here look at what would be drawn: none needs a graphics context.
static SceneDrawList Seen(const World& world, const char* camera = "camera") {
    const auto* from = world.Find(camera)->GetComponent<Camera>();
    // The cast is needed because System gives access to a changeable Stage, while the tests'
    // worlds may come in as const.
    return const_cast<World&>(world).System<Stage>().Collect(*from, 1);
}

TEST(Stage, ACameraWithASubjectSeesItAlone) {
    World world;
    InstantiateText(world, R"(<object>
        <object name="camera" position="0 0 -5"><Camera/></object>
        <object name="studio" position="0 0 -5"><Camera subject="model"/></object>
        <object name="model"><MeshRenderer mesh="box"/></object>
        <object name="world"><MeshRenderer mesh="quad"/><MeshRenderer mesh="quad"/></object>
        <object name="off" active="false"><MeshRenderer mesh="quad"/></object></object>)");
    // The two quads of "world" count. The model is left to the camera that has it as its subject,
    // and "off" is not active.
    EXPECT_EQ(Seen(world).items.size(), 2u);
    EXPECT_EQ(Seen(world, "studio").items.size(), 1u);
}

TEST(Stage, WhatIsOutOfSightCastsItsShadowAllTheSame) {
    World world;
    InstantiateText(world, R"(<object>
        <object name="camera"><Camera fieldOfView="60"/></object>
        <object position="0 0 5"><MeshRenderer mesh="box"/></object>
        <object position="0 0 -5"><MeshRenderer mesh="box"/></object>
        <object position="3.2 0 5"><MeshRenderer mesh="box"/></object>
        <object position="4 0 5"><MeshRenderer mesh="box"/></object></object>)");
    std::vector<bool> inView;
    for (const auto& item : Seen(world).items)
        inView.push_back(item.inView);
    // A view of 60 degrees reaches 5 * tan(30), about 2.89, to the side at a distance of 5. A box
    // 1 wide at x = 3.2 begins at 2.7 and reaches in; at x = 4 it begins at 3.5 and stays out.
    // Both remain in the list, marked as not in view.
    EXPECT_EQ(inView, (std::vector{true, false, true, false})) << "the third reaches in";
}

TEST(Stage, ACopiedFigureHangsOnItsOwnBones) {
    World world;
    SceneObject& figure = InstantiateText(world, R"(<object name="figure">
        <ModelInstance model="Avatar_skeleton"/>
        <object><ModelInstance model="Feet_A" skeleton="figure"/></object></object>)");
    InstantiateText(world, R"(<object name="camera" position="0 0 -5"><Camera/></object>)");
    SceneObject& copy = Clone(figure, nullptr);
    copy.SetPosition({1, 0, 0});
    const auto feet = copy.GetComponentsBelow<SkinnedMeshRenderer>();
    ASSERT_EQ(feet.size(), 1u);
    // The feet name their skeleton "figure", which the original bears too. Bones taken from the
    // original would leave these bounds around x = 0.
    EXPECT_NEAR(feet[0]->WorldBounds().Center().x, 1, 0.2f);
    const auto seen = Seen(world);
    // One shade for each figure, although each is put together from two models.
    EXPECT_EQ(seen.shades.size(), 2u);
}

TEST(Stage, PostsHaveTheirShadeOnTheGroundWhereTheCameraSeesThem) {
    World world;
    InstantiateText(world, R"(<object>
        <object name="camera"><Camera fieldOfView="60"/></object>
        <object name="studio"><Camera subject="studio"/></object>
        <object position="1 0 5" scale="2"><GroundShade radius="0.4"/></object>
        <object position="1 0 -5"><GroundShade radius="0.4"/></object></object>)");
    const SceneDrawList seen = Seen(world);
    ASSERT_EQ(seen.shades.size(), 1u);
    EXPECT_EQ(seen.shades[0].place, Vec3(1, 0, 5));
    // The radius grows with the object's scale: 0.4 * 2 = 0.8. The other post stands behind the
    // camera and is left out.
    EXPECT_FLOAT_EQ(seen.shades[0].radius, 0.8f);
    EXPECT_TRUE(Seen(world, "studio").shades.empty());
}

TEST(Stage, ParticlesLiveTheirTimeAndStayBehind) {
    World world;
    SceneObject& puff = InstantiateText(world, R"(<object name="puff" scale="2">
        <ParticleSystem burst="5" rate="10" duration="0.5" lifetime="0.2" speed="0" size="0.5"/>
        </object>)");
    InstantiateText(world, R"(<object name="camera" position="0 0 -5"><Camera/></object>)");
    auto& system = *puff.GetComponent<ParticleSystem>();
    EXPECT_FALSE(system.isPlaying());
    system.Play();
    // Moved between Play and the step, so that the burst and the particle that follows start at
    // different places.
    puff.SetPosition({1, 0, 0});
    world.Step(0.1f);
    const SceneDrawList seen = Seen(world);
    // Five from the burst and one from the rate, 10 * 0.1 s = 1. The oldest come first in the
    // list.
    ASSERT_EQ(seen.sprites.size(), 6u);
    EXPECT_EQ(seen.sprites[0].position, Vec3(0));
    EXPECT_EQ(seen.sprites[5].position, Vec3(1, 0, 0));
    // The size is scaled with the object: 0.5 * 2 = 1.
    EXPECT_EQ(seen.sprites[0].size, 1);
    // Leads to 0.6 s. Particles are given out until 0.5 s and live for 0.2 s, so the last one
    // lasts until about 0.7 s; the step of 0.25 s afterwards goes past that.
    for (int i = 0; i < 5; ++i)
        world.Step(0.1f);
    EXPECT_TRUE(system.isPlaying()) << "the last one is still there";
    world.Step(0.25f);
    EXPECT_FALSE(system.isPlaying());
}

TEST(Stage, WhatNeverRestsCastsNoShadow) {
    World world;
    SceneObject& bird = InstantiateText(world, R"(<object><MeshRenderer mesh="box"/></object>)");
    InstantiateText(world, R"(<object name="camera" position="0 0 -5"><Camera/></object>)");
    // Moves the bird by one step a frame, collects after every frame and returns what held in the
    // last one. A step of 0 lets it rest.
    const auto fly = [&](int frames, float step) {
        bool casts = false;
        for (int i = 0; i < frames; ++i) {
            bird.SetPosition(bird.position() + Vec3(step, 0, 0));
            world.Step(0.1f);
            casts = Seen(world).items.at(0).castsShadow;
        }
        return casts;
    };
    // After 2 s on the move it still has its shadow, after 6 s it has lost it, and 1 s of rest
    // brings it back. The three calls build on each other, so their order matters.
    EXPECT_TRUE(fly(20, 0.01f));
    EXPECT_FALSE(fly(40, 0.01f));
    EXPECT_TRUE(fly(10, 0)) << "it has sat down";
}

TEST(Stage, WhatSwaysKeepsTheShadowItHad) {
    World world;
    SceneObject& tree = InstantiateText(world, "<object><MeshRenderer mesh='box'/></object>");
    InstantiateText(world, R"(<object name="camera" position="0 0 -5"><Camera/></object>)");
    const Mat4 rest = tree.worldMatrix();
    // Called while the tree still stands at rest, which is the place its shadow has to keep.
    tree.GetComponent<MeshRenderer>()->KeepShadow();
    // 60 frames are as long as the bird above needed to lose its shadow. The last angle is 59 % 5
    // = 4 degrees, so the tree does not end at rest.
    for (int i = 0; i < 60; ++i) {
        tree.SetLocalEuler({0, 0, float(i % 5)});
        world.Step(0.1f);
        (void)Seen(world);
    }
    const SceneDrawList seen = Seen(world);
    ASSERT_EQ(seen.items.size(), 1u);
    EXPECT_TRUE(seen.items[0].castsShadow);
    EXPECT_NE(seen.items[0].place, rest);
    EXPECT_EQ(*seen.items[0].shadowPlace, rest);
}
